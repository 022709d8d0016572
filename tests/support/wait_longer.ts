import { vi } from 'vitest'
import { patience } from './patience'

// The configuration says so to `expect.poll`; for this there is no setting.
const { waitFor } = vi
vi.waitFor = (check, options = patience) => waitFor(check, options)
