import { guardStart } from '.'

// The document of each page loads this before all else.
guardStart()
