/*
 * Runs markup through the sanitizer and compares the serialised result as text, so the order of
 * attributes counts too. The tables go from what is taken out, through what stays or turns into a
 * frame, to the stricter results of `quiet` and `byUser`, and end with typed text that `asMarkup`
 * prepares first.
 */
import { expect, test } from 'vitest'
import { asMarkup, sanitizeMarkup } from './sanitizeMarkup'

// A forbidden tag can leave its text behind, as the dialog does, while script and style go with
// their contents. The relative frame address resolves to the page's own origin, so the hook
// removes the whole frame.
test.each([
  ['a script', '<p>好<script>alert(1)</script></p>', '<p>好</p>'],
  ['event handlers', '<img src="https://a.cn/1.png" onerror="alert(1)">', '<img src="https://a.cn/1.png">'],
  ['a script address', '<a href=" java&#10;script:alert(1)">看</a>', '<a>看</a>'],
  ['a script address in a drawing', '<svg><a xlink:href="javascript:x()"></a></svg>', '<svg><a></a></svg>'],
  ['a script address in a form', '<form action="javascript:x()"></form>', '<form></form>'],
  ['and in its button', '<button formaction="javascript:x()">发</button>', '<button>发</button>'],
  ['a frame with its own markup', '<iframe srcdoc="<script>x()</script>"></iframe>', ''],
  ['a frame with a page of the app', '<iframe src="../mine/mine_frm.html"></iframe>', ''],
  ['an object with a script address', '<object data="javascript:x()"></object>', ''],
  ['a style for the whole page', '<p>好</p><style>body { display: none }</style>', '<p>好</p>'],
  ['a layer over the page', '<div popover="manual" id="a">登录</div>', '<div id="a">登录</div>'],
  [
    'and its opener',
    '<button popovertarget="a" popovertargetaction="show">看</button>',
    '<button>看</button>',
  ],
  ['and its other opener', '<button command="show-modal" commandfor="a">看</button>', '<button>看</button>'],
  ['a dialog', '<dialog open>登录</dialog>', '登录'],
  ['a new base and a redirection', '<base href="//a.cn"><meta http-equiv="refresh" content="0;//a.cn">', ''],
])('%s is taken out', (_name, markup, safe) => {
  expect(sanitizeMarkup(markup)).toBe(safe)
})

test.each([
  '<p class="fr-dib" style="color: red;">一<strong>二</strong></p>',
  '<span class="fr-video fr-rv"><iframe src="https://v.example.cn/1" allowfullscreen="" frameborder="0" sandbox="allow-scripts allow-same-origin"></iframe></span>',
  '<table class="fr-dashed-borders"><tbody><tr><td colspan="2">格</td></tr></tbody></table>',
  '体温 < 37 度',
])('%s stays as it is', (markup) => {
  // A "less than" sign before a space opens no tag and comes out escaped. The frame in the second
  // row has its sandbox already, so the hook sets the same value again and changes nothing.
  expect(sanitizeMarkup(markup)).toBe(markup.replace(' < ', ' &lt; '))
})

test.each([
  '<embed src="https://v.example.cn/1" class="wide" type="video/mp4">',
  '<object data="https://v.example.cn/1" class="wide"><param name="autoplay" value="true"></object>',
])('%s becomes a frame, which cannot lead the page away', (player) => {
  // The class comes first because `frameOf` copies the look before it sets `src`, and the hook
  // adds the sandbox last. The type and the param are not carried over.
  const frame =
    '<iframe class="wide" src="https://v.example.cn/1" sandbox="allow-scripts allow-same-origin"></iframe>'
  expect(sanitizeMarkup(player)).toBe(frame)
})

test.each([
  '<iframe src="https://v.example.cn/1" allowfullscreen=""></iframe>',
  '<video src="https://v.example.cn/1.mp4" controls=""></video>',
])('quiet markup embeds no player: %s', (player) => {
  expect(sanitizeMarkup(`好${player}`, { quiet: true })).toBe('好')
})

// `byUser` turns `quiet` on by default, which is why the video goes. Label and option are not
// among the forbidden fields and keep their tags.
test.each([
  [
    '<form><label>密码<input type="password"></label><p><button>登录</button></p></form>',
    '<label>密码</label><p>登录</p>',
  ],
  ['<select><option>中国</option></select><textarea>住址</textarea>', '<option>中国</option>住址'],
  ['<p>好</p><video src="https://v.example.cn/1.mp4" controls></video>', '<p>好</p>'],
])('of a user, %s asks for nothing and plays nothing', (markup, safe) => {
  expect(sanitizeMarkup(markup, { byUser: true })).toBe(safe)
})

test.each([
  ['<video src="/1.mp4" autoplay></video>', '<video src="/1.mp4" controls=""></video>'],
  ['<audio src="/1.mp3" autoplay controls></audio>', '<audio src="/1.mp3" controls=""></audio>'],
  ['<video src="/1.mp4" autoplay muted></video>', '<video src="/1.mp4" autoplay="" muted=""></video>'],
])('%s makes no sound before its user wants it', (media, safe) => {
  expect(sanitizeMarkup(media)).toBe(safe)
})

test.each([
  ['体重<BMI 24\n血压>120', '体重&lt;BMI 24<br>血压&gt;120'],
  ['一 &amp; 二', '一 &amp; 二'],
  ['<p>一\n二</p>', '<p>一\n二</p>'],
])('%j is shown as it was typed or marked up', (text, markup) => {
  // In the first row "BMI" stands where a tag name would, but no such element exists, so the text
  // is escaped and its line break becomes a br. In the last, p is a real element and the break
  // stays.
  expect(sanitizeMarkup(asMarkup(text))).toBe(markup)
})
