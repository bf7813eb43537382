import { api } from './api'

// In the application the bridge puts it there before any script of the page runs.
Object.defineProperty(globalThis, 'kelpwick', { value: api })
