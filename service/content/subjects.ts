import type { Subject } from './subject.ts'
import { care } from './subjects_care.ts'
import { clinic } from './subjects_clinic.ts'

export const subjects: readonly Subject[] = [...clinic, ...care]
