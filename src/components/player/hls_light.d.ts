/** The small build has no declarations of its own; the full one's hold for it. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
