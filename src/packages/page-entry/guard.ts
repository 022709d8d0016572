import { checkPage } from '.'

// The document of each page loads this before the page's own modules: if one of them throws, `startPage` never runs.
for (const failure of ['error', 'unhandledrejection']) addEventListener(failure, checkPage)
