/*
 * Maps a record with a `list` of banners through `bannerInfo`.
 */
import { listOf, Mappable } from '@/packages/mappable'
import { bannerInfo } from './bannerInfo'

export const bannerList = new Mappable({ list: listOf(bannerInfo) })
