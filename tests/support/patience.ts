/** Milliseconds that tests wait for what should come soon: on a busy machine, the usual second is too short. */
export const patience = 20_000
