/** What a share sheet offers. */
export interface ShareChannels {
  loadPic?: boolean
  wechat?: boolean
  friendCircle?: boolean
  qq?: boolean
  weibo?: boolean
}

/**
 * The constructor copies the five flags by name, so later changes to the object passed in don't
 * reach the record. A channel that was left out reads as undefined, not as false.
 */
export class shareInfoObj {
  private readonly channels: ShareChannels

  constructor({ loadPic, wechat, friendCircle, qq, weibo }: ShareChannels) {
    this.channels = { loadPic, wechat, friendCircle, qq, weibo }
  }

  getLoadPic() {
    return this.channels.loadPic
  }

  getWechat() {
    return this.channels.wechat
  }

  getFriendCircle() {
    return this.channels.friendCircle
  }

  getQq() {
    return this.channels.qq
  }

  getWeibo() {
    return this.channels.weibo
  }
}
