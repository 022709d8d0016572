/** What the frame over the camera tells its window of a tap. */
export type ScanControl = { buttonType: 'close' | 'photo' } | { buttonType: 'flashlight'; status: boolean }
