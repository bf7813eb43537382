import DOMPurify from 'dompurify'
import { Marked, type Token } from 'marked'
import { TAG_PATTERN, WIKI_LINK_PATTERN } from '../../shared/notes/noteMarks'

/** What would reach beyond the note: rules for the whole window, and fields that only seem to keep something. */
const FORBIDDEN = [
  ...['style', 'svg', 'math'],
  ...['form', 'fieldset', 'legend', 'label', 'input', 'textarea', 'select', 'optgroup', 'option'],
  ...['datalist', 'button', 'output', 'progress', 'meter'],
]

const purifier = DOMPurify(window)
purifier.setConfig({
  ALLOWED_ATTR: ['class', 'data-wiki', 'data-tag', 'href', 'title'],
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  FORBID_TAGS: FORBIDDEN,
})
// Only links to notes and tags lead anywhere. Of any other one the address can be read.
purifier.addHook('afterSanitizeAttributes', (element) => {
  const address = element.getAttribute('href')
  if (address === null || element.matches('[data-wiki], [data-tag]')) return
  element.removeAttribute('href')
  if (!element.hasAttribute('title')) element.setAttribute('title', address)
})

const markdown = new Marked({
  breaks: true,
  renderer: { checkbox: ({ checked }) => (checked ? '☑\uFE0E ' : '☐ ') },
})

/**
 * The HTML of a note. `knownNames` are those of all notes in lower case. Links and tags are found in the
 * text as it was typed, as the index finds them, and stand aside while the rest is converted: in code they
 * are put back as they were.
 */
export function renderMarkdown(text: string, knownNames: ReadonlySet<string>): string {
  const marks: { typed: string; html: string }[] = []
  const setAside = (typed: string, html: string) => `\uE000${marks.push({ typed, html }) - 1}\uE001`
  const putBack = (held: string, as: 'typed' | 'html') =>
    held.replace(/\uE000(\d+)\uE001/g, (all, index) => marks[index]?.[as] ?? all)

  const held = text
    .replace(WIKI_LINK_PATTERN, (typed, target: string, label?: string) =>
      setAside(typed, wikiLink(target.trim(), label?.trim(), knownNames)),
    )
    .replace(TAG_PATTERN, (typed, tag: string) => {
      const before = typed.slice(0, -tag.length - 1)
      return before + setAside(`#${tag}`, tagLink(tag))
    })
  const keepCode = (token: Token) => {
    if (token.type !== 'code' && token.type !== 'codespan') return
    token.text = putBack(token.text, 'typed')
  }
  // Between the tags of HTML, not within them.
  const html = convert(held, keepCode).replace(/<[^>]*>|[^<]+/g, (part) =>
    putBack(part, part.startsWith('<') ? 'typed' : 'html'),
  )
  return purifier.sanitize(html)
}

function convert(text: string, walkTokens: (token: Token) => void): string {
  try {
    return markdown.parse(text, { async: false, walkTokens })
  } catch {
    // A line of a thousand ">" is more quotations in each other than can be told apart.
    return `<pre>${escapeHtml(text)}</pre>`
  }
}

function wikiLink(target: string, label: string | undefined, known: ReadonlySet<string>): string {
  const missing = known.has(target.toLowerCase()) ? '' : ' wiki-link-missing'
  const words = escapeHtml(label || target)
  return `<a href="#" class="wiki-link${missing}" data-wiki="${escapeAttr(target)}">${words}</a>`
}

const tagLink = (tag: string): string =>
  `<a href="#" class="md-tag" data-tag="${escapeAttr(tag)}">#${escapeHtml(tag)}</a>`

const escapeHtml = (text: string): string =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')

const escapeAttr = (text: string): string => escapeHtml(text).replaceAll('"', '&quot;')
