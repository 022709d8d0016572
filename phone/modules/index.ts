import { clipBoard } from './clipBoard'
import type { ModuleTools, PhoneModule } from './module'

export const createModules = (_tools: ModuleTools): Record<string, PhoneModule> => ({
  clipBoard: clipBoard(),
})
