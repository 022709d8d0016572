import { computed, reactive, ref, watch } from 'vue'
import type { ResourceData } from '@/model/tool/resourceData'
import { choosePictureSource, openPreview } from '@/scripts/popup/openers'
import { clientMessagePop } from '@/scripts/tool/clientMessagePop'
import { messagePop } from '@/scripts/tool/messagePop'
import { cameraAlbumResource } from './cameraAlbumResource'
import { uploadFile } from './uploadFile'

interface UploadRules {
  kind: ResourceData['type']
  max: number
  /** How the album opens: the "imagePicker" hands over a single picture without a further step. */
  album: 'imagePicker' | ''
}
export type Uploads = ReturnType<typeof useUploads>

const wording = {
  image: { camera: { isOpenRecord: false }, unit: '张' },
  video: { camera: { isOpenCapture: false }, unit: '个' },
}

/** The pictures, or the video, of a form: `upload_grid` lets the user add and remove them. */
export function useUploads({ kind, max, album }: UploadRules) {
  const tiles = ref<ResourceData[]>([])
  const waiting = ref<ResourceData[]>([])
  /** How many chosen files the album has yet to hand over. */
  const awaited = ref(0)
  const pending = computed(() => awaited.value + waiting.value.length)
  const busy = computed(() => pending.value > 0)
  const room = computed(() => max - tiles.value.length - pending.value)

  watch(busy, () => (busy.value ? messagePop.openLoading('上传中') : messagePop.closeLoading()), {
    flush: 'sync',
  })

  let isRunning = false
  async function uploadWaiting() {
    if (isRunning) return
    isRunning = true
    for (let [file] = waiting.value; file; [file] = waiting.value) {
      const uploaded = await uploadFile(file, kind)
      // The service would refuse the others, too, and each would ask for a login anew.
      if (uploaded === 'ended') waiting.value = []
      else if (uploaded) tiles.value.push(uploaded)
      waiting.value.shift()
    }
    isRunning = false
  }

  async function pick(source: 'camera' | 'album') {
    const most = room.value
    const { camera, unit } = wording[kind]
    const shown = { type: kind, max: most, alertTitle: `最多选择${most}${unit}` }
    let chosen = 0
    const picked = await cameraAlbumResource
      .getResource(source, source === 'camera' ? camera : shown, album, (count) => {
        chosen = count
        awaited.value += count
      })
      .catch((refusal) => {
        if (refusal) clientMessagePop.errMessagePop(refusal)
      })
    if (picked?.status) waiting.value.push(...('list' in picked ? picked.list : [picked]))
    awaited.value -= chosen
    await uploadWaiting()
  }

  return reactive({
    kind,
    tiles,
    /** What the form sends, in the order of the tiles. */
    names: computed(() => tiles.value.map(({ fileName, objectKey }) => fileName ?? objectKey)),
    /** A file of the last choice has not ended yet: a form sent now would lack it. */
    busy,
    /** How many more may be added. */
    room,
    add: () => choosePictureSource(pick),
    remove: (position: number) => void tiles.value.splice(position, 1),
    preview(position: number) {
      const list = tiles.value.map(({ playUrl, url }) => ({ type: kind, url: playUrl ?? url?.o ?? '' }))
      openPreview(list, position)
    },
  })
}
