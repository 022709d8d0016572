/*
 * Shows the phone's album over the app and lets the user pick media up to a limit. One call keeps
 * its state in a closure: the list of what is chosen and a map from each medium to its tile. Taps
 * and files added from the computer both change that list, and the tiles are then redrawn from it.
 * The album's own media arrive later, when the view is already up.
 */
import type { AlbumRequest } from '@/packages/shell/contract'
import { addToAlbum, albumMedia, type Medium } from './album'
import type { ModuleTools } from './modules/module'

const accepted = { image: 'image/*', video: 'video/*', all: 'image/*,video/*' }
const titles = { image: '照片', video: '视频', all: '照片和视频' }

const clock = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.round(seconds % 60)).padStart(2, '0')}`

const bar = `
  <header>
    <button class="album-cancel">取消</button>
    <b></b>
    <button class="album-finish" disabled>完成</button>
  </header>
  <div class="album-media">
    <label class="album-computer">
      <svg viewBox="0 0 24 24"><path d="M4 5h16v11H4zM2 19h20M12 13V8m-2.5 2.5L12 8l2.5 2.5" /></svg>
      从电脑中选择
      <input type="file" multiple />
    </label>
  </div>`

/**
 * Opens the album. `finish` gets what the user has chosen, in the order of the taps, or nothing when they have
 * left the album. After a choice, the caller closes it by the function that this returns.
 */
export function openAlbum(
  { dialogs, cover }: Pick<ModuleTools, 'dialogs' | 'cover'>,
  { type, max, alertTitle }: Pick<AlbumRequest, 'type' | 'max' | 'alertTitle'>,
  finish: (chosen?: Medium[]) => void,
): () => void {
  const view = document.createElement('section')
  view.className = 'album'
  view.innerHTML = bar
  const find = <Kind extends HTMLElement>(selector: string) => view.querySelector<Kind>(selector)!
  const finishButton = find<HTMLButtonElement>('.album-finish')
  // Holds just the media that passed the `type` filter, so it also tells which added files may be
  // chosen.
  const tiles = new Map<Medium, HTMLElement>()
  const chosen: Medium[] = []

  // `cancel` reads `close`, so it must not run until `cover` has returned.
  const close = cover(view, cancel)
  function cancel() {
    close()
    finish()
  }

  function showChosen() {
    finishButton.disabled = chosen.length === 0
    finishButton.textContent = chosen.length > 0 ? `完成(${chosen.length})` : '完成'
    for (const [medium, tile] of tiles) {
      const place = chosen.indexOf(medium)
      tile.ariaPressed = String(place >= 0)
      tile.querySelector('i')!.textContent = place >= 0 ? String(place + 1) : ''
    }
  }

  // Takes as many as still fit. With `max` 9 and 7 chosen, three new ones find room for 2: the
  // first two join and the alert appears.
  function choose(media: Medium[]) {
    const room = max - chosen.length
    chosen.push(...media.slice(0, room))
    showChosen()
    if (media.length > room) void dialogs.ask({ title: alertTitle, buttons: ['确定'] })
  }

  function tap(medium: Medium) {
    const place = chosen.indexOf(medium)
    if (place < 0) return choose([medium])
    // Those chosen later move up by one, so the numbers on the tiles must be drawn anew.
    chosen.splice(place, 1)
    showChosen()
  }

  function makeTile(medium: Medium): HTMLElement {
    const tile = document.createElement('button')
    tile.className = 'medium'
    const still = document.createElement('img')
    still.alt = ''
    still.src = medium.preview
    tile.append(still, document.createElement('i'))
    if (medium.kind === 'video') {
      const length = document.createElement('time')
      length.textContent = clock(medium.duration)
      tile.append(length)
    }
    // Numbers count within a kind, in the order of making: after three photos the next is "照片 4",
    // even if a clip lies between.
    const alike = [...tiles.keys()].filter((each) => each.kind === medium.kind)
    tile.ariaLabel = `${medium.kind === 'video' ? '视频' : '照片'} ${alike.length + 1}`
    tile.addEventListener('click', () => tap(medium))
    tiles.set(medium, tile)
    return tile
  }

  const tilesOf = (media: Medium[]) =>
    media.filter((medium) => type === 'all' || medium.kind === type).map(makeTile)

  const input = find<HTMLInputElement>('input')
  input.accept = accepted[type]
  input.addEventListener('change', async () => {
    const added = await addToAlbum([...(input.files ?? [])])
    // Without the reset, picking the same file again would fire no `change` event.
    input.value = ''
    find('.album-computer').after(...tilesOf(added))
    // Files of the wrong kind got no tile. They stay in the album but can't be chosen here.
    choose(added.filter((medium) => tiles.has(medium)))
  })
  find('b').textContent = titles[type]
  find('.album-cancel').addEventListener('click', cancel)
  finishButton.addEventListener('click', () => {
    // What was handed over is not changed any more, however long the view stays.
    finishButton.disabled = true
    // `finish` gets the array itself and no copy, so a tap on a tile must not reach it now.
    find('.album-media').inert = true
    finish(chosen)
  })
  void albumMedia().then((media) => {
    find('.album-media').append(...tilesOf(media))
    showChosen()
  })
  return close
}
