import '@/assets/styles/base.css'
import { createTestShell } from './test_shell'

// In place before any module of the app loads, since records are bound to the shell at load.
globalThis.appShell = createTestShell()
document.documentElement.style.fontSize = '100px'
