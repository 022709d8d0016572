import { shell } from '@/packages/shell'

/** WeChat chat and moments, QQ friend and zone, Weibo. */
export type ShareChannel = 'wx' | 'wp' | 'qq' | 'qk' | 'wb'

type Done = (ok: boolean) => void
/** What to call of which native module. */
type Request = readonly [module: string, operation: string, params: Record<string, unknown>]

const logo = 'widget://assets/common/logo_s.png'

function send(request: Request | undefined, done: Done) {
  // The type names no app.
  if (!request) return
  const [module, operation, params] = request
  const run = shell.nativeModule(module)?.[operation]
  if (run) run(params, (result?: { status?: boolean }) => done(result?.status === true))
  else done(false)
}

/** Shares a web page. Only QQ on Android takes a picture from the web; everywhere else the app's logo stands for it. */
export const shareNews = {
  share(type: string, url: string, image: string, title: string, description: string, done: Done) {
    const page = { title, description, thumb: logo, contentUrl: url }
    const imgUrl = shell.device.systemType === 'android' ? image : logo
    const news = { url, title, description, imgUrl }
    const requests: Record<ShareChannel, Request> = {
      wb: ['weiboPlus', 'shareWebPage', page],
      wx: ['wxPlus', 'shareWebpage', { ...page, scene: 'session' }],
      wp: ['wxPlus', 'shareWebpage', { ...page, scene: 'timeline' }],
      qq: ['QQPlus', 'shareNews', { ...news, type: 'QFriend' }],
      qk: ['QQPlus', 'shareNews', { ...news, type: 'QZone' }],
    }
    send(requests[type as ShareChannel], done)
  },
}

/** Shares a picture that lies on the phone. */
export const shareImage = {
  share(type: string, path: string, done: Done) {
    const requests: Record<ShareChannel, Request> = {
      wb: ['weiboPlus', 'shareImage', { imageUrl: path }],
      wx: ['wxPlus', 'shareImage', { scene: 'session', thumb: path, contentUrl: path }],
      wp: ['wxPlus', 'shareImage', { scene: 'timeline', contentUrl: path }],
      qq: ['QQPlus', 'shareImage', { imgPath: path, type: 'QFriend' }],
      qk: ['QQPlus', 'shareImage', { imgPath: path, type: 'QZone' }],
    }
    send(requests[type as ShareChannel], done)
  },
}
