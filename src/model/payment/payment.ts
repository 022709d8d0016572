/** How a payment ended. Channels resolve with it when it is paid, and reject with it otherwise. */
export interface PaymentRecord {
  status: boolean
  /** A text for people. */
  describe?: string
  /** The payment company's code for this ending, or the service's. */
  code?: number | string
  /** What WeChat has answered. */
  orderInfo?: object
  /** False without WeChat on the phone. */
  installed?: boolean
  /** Neither paid nor refused, as far as the phone has heard: only the service can tell. */
  isUnknown?: boolean
}
