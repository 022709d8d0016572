/** Waits until another tap on the same thing is one of its own, and not the second of a double one. */
export const doubleTapOver = () => new Promise((resolve) => setTimeout(resolve, 520))
