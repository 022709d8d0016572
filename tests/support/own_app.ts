import { afterAll, inject } from 'vitest'
import { builtPages, startServer } from '../../tools/server.ts'

const fault = inject('fault')
if (fault) throw new Error(fault)

const server = await startServer({ pages: builtPages(inject('folder')), port: 0 })
afterAll(() => server.close())

/**
 * Where the journeys of a file find the phone. The service behind it is theirs alone: what users do in other journeys,
 * at the same time and with the same account, changes nothing here.
 */
export const address = server.address
