import { computed, reactive, ref } from 'vue'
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
  const busy = computed(() => waiting.value.length > 0)
  const room = computed(() => max - tiles.value.length - waiting.value.length)

  async function upload(files: ResourceData[]) {
    const isRunning = busy.value
    waiting.value.push(...files.slice(0, room.value))
    if (isRunning || !busy.value) return
    messagePop.openLoading('上传中')
    for (let [file] = waiting.value; file; [file] = waiting.value) {
      const uploaded = await uploadFile(file, kind)
      waiting.value.shift()
      if (uploaded) tiles.value.push(uploaded)
    }
    messagePop.closeLoading()
  }

  async function pick(source: 'camera' | 'album') {
    const most = room.value
    if (most < 1) return
    const { camera, unit } = wording[kind]
    const shown = { type: kind, max: most, alertTitle: `最多选择${most}${unit}` }
    const picked = await cameraAlbumResource
      .getResource(source, source === 'camera' ? camera : shown, album)
      .catch((refusal) => {
        if (refusal) clientMessagePop.errMessagePop(refusal)
      })
    if (picked?.status) await upload('list' in picked ? picked.list : [picked])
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
