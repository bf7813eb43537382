import { expect, test } from 'vitest'
import { renderMarkdown } from './renderMarkdown'

const render = (text: string) => renderMarkdown(text, new Set(['grief'])).trim()
const wiki = (target: string, words = target, missing = '') =>
  `<a href="#" class="wiki-link${missing}" data-wiki="${target}">${words}</a>`
const MISSING = ' wiki-link-missing'
const tag = (name: string) => `<a href="#" class="md-tag" data-tag="${name}">#${name}</a>`

const cases: [rule: string, text: string, html: string][] = [
  ['keeps line breaks', 'Low\ntide', '<p>Low<br>tide</p>'],
  ['finds a note whatever its case', '[[Grief]]', `<p>${wiki('Grief')}</p>`],
  ['shows a link’s own words', '[[ Grief | loss ]]', `<p>${wiki('Grief', 'loss')}</p>`],
  [
    'shows the words of a part',
    '[[Grief#first <b>]]',
    `<p>${wiki('Grief', 'first &lt;b&gt;')}</p>`,
  ],
  ['tells a missing note', '[[Se"a]]', `<p>${wiki('Se&quot;a', 'Se"a', MISSING)}</p>`],
  [
    'finds links in bold words and tables',
    '**[[Grief|a_b_c]]**',
    `<p><strong>${wiki('Grief', 'a_b_c')}</strong></p>`,
  ],
  [
    'finds tags where words begin',
    '#sea x#no\n#1/low',
    `<p>${tag('sea')} x#no<br>${tag('1/low')}</p>`,
  ],
  ['leaves code as typed', '`#a [[Grief]] <b>`', '<p><code>#a [[Grief]] &lt;b&gt;</code></p>'],
  [
    'leaves blocks of code as typed',
    '```\nx #a [[Grief]]\n```',
    '<pre><code>x #a [[Grief]]\n</code></pre>',
  ],
  [
    'shows what is done',
    '- [x] Read\n- [ ] Write',
    '<ul>\n<li>☑︎ Read</li>\n<li>☐ Write</li>\n</ul>',
  ],
  ['leads nowhere else', '[here](#/settings)', '<p><a title="#/settings">here</a></p>'],
  ['runs no script', 'a <b onclick="x()">b</b><img src=x onerror=x()>', '<p>a <b>b</b><img></p>'],
  [
    'styles nothing',
    'a<style>* { display: none }</style><b style="position:fixed">b</b>',
    '<p>a<b>b</b></p>',
  ],
  ['has no fields', 'a <input> <button>b</button> <textarea>c</textarea>', '<p>a  b c</p>'],
  ['is not confused by a title', '[a](b "c #d")', '<p><a title="c #d">a</a></p>'],
]
for (const [rule, text, html] of cases) {
  test(`a note ${rule}`, () => expect(render(text)).toBe(html))
}

test('a note of any depth can be shown', () => {
  expect(render(`${'> '.repeat(20_000)}Low tide`)).toContain('Low tide')
})
