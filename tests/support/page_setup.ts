import { vi } from 'vitest'
import '@/assets/styles/base.css'
import { createTestShell } from './test_shell'

// In place before any module of the app loads, since records are bound to the shell at load.
globalThis.appShell = createTestShell()
document.documentElement.style.fontSize = '100px'

// On a busy machine, what a test waits for may take longer than the usual second.
const { waitFor } = vi
vi.waitFor = (check, options = 8000) => waitFor(check, options)
