import { askModule } from '@/model/tool/callModule'
import { shell, type Done, type ShellCallback } from '@/packages/shell'
import { ownEntry } from '@/packages/utils/ownEntry'

/** WeChat chat and moments, QQ friend and zone, Weibo. */
export type ShareChannel = 'wx' | 'wp' | 'qq' | 'qk' | 'wb'

type Report = (ok: boolean) => void

const logo = 'widget://assets/common/logo_s.png'
const apps = () => ({
  weChat: shell.nativeModule('wxPlus'),
  qq: shell.nativeModule('QQPlus'),
  weibo: shell.nativeModule('weiboPlus'),
})

const hearing =
  (report: Report): ShellCallback<Done> =>
  (result) =>
    report(result?.status === true)

/** Shares a web page. Only QQ on Android takes a picture from the web; everywhere else the app's logo stands for it. */
export const shareNews = {
  share(type: string, url: string, image: string, title: string, description: string, done: Report) {
    const page = { title, description, thumb: logo, contentUrl: url }
    const imgUrl = shell.device.systemType === 'android' ? image : logo
    const news = { url, title, description, imgUrl }
    const { weChat, qq, weibo } = apps()
    const heard = hearing(done)
    const ways: Record<ShareChannel, () => void> = {
      wb: () => askModule(weibo?.shareWebPage, page, heard),
      wx: () => askModule(weChat?.shareWebpage, { ...page, scene: 'session' }, heard),
      wp: () => askModule(weChat?.shareWebpage, { ...page, scene: 'timeline' }, heard),
      qq: () => askModule(qq?.shareNews, { ...news, type: 'QFriend' }, heard),
      qk: () => askModule(qq?.shareNews, { ...news, type: 'QZone' }, heard),
    }
    // Another type names no app.
    ownEntry(ways, type)?.()
  },
}

/** Shares a picture that lies on the phone. */
export const shareImage = {
  share(type: string, path: string, done: Report) {
    const { weChat, qq, weibo } = apps()
    const heard = hearing(done)
    const ways: Record<ShareChannel, () => void> = {
      wb: () => askModule(weibo?.shareImage, { imageUrl: path }, heard),
      wx: () => askModule(weChat?.shareImage, { scene: 'session', thumb: path, contentUrl: path }, heard),
      wp: () => askModule(weChat?.shareImage, { scene: 'timeline', contentUrl: path }, heard),
      qq: () => askModule(qq?.shareImage, { imgPath: path, type: 'QFriend' }, heard),
      qk: () => askModule(qq?.shareImage, { imgPath: path, type: 'QZone' }, heard),
    }
    // Another type names no app.
    ownEntry(ways, type)?.()
  },
}
