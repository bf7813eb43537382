import { transform } from 'lightningcss'

/**
 * A style that another one is composed of is copied into each sheet that does so. Loaded with a later screen, such a
 * copy would win over all that was built on the first one, so that looks would depend on the way through the screens.
 * Each rule therefore stands in one sheet: those of several screens in the one that is there from the start.
 */
export const dropRepeatedRules = {
  name: 'drop-repeated-rules',
  generateBundle(_options, bundle) {
    const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk')
    const sheetsOf = (some) => [
      ...new Set(some.flatMap(({ viteMetadata }) => [...viteMetadata.importedCss])),
    ]
    const first = sheetsOf(chunks.filter(({ isEntry }) => isEntry))
    const later = sheetsOf(chunks).filter((name) => !first.includes(name))
    const textOf = (name) => `${bundle[name].source}`
    const known = new Set()
    for (const name of first) bundle[name].source = newRules(textOf(name), known)
    bundle[first.at(-1)].source += newRules(repeatedRules(later.map(textOf)), known)
    for (const name of later) bundle[name].source = newRules(textOf(name), new Set(known))
    for (const name of [...first, ...later]) bundle[name].source = shortened(name, textOf(name))
  },
}

/** Only once the copies are gone: of two that are alike, the shortener would keep the later one. */
const shortened = (filename, sheet) =>
  transform({ filename, code: Buffer.from(sheet), minify: true, targets: { chrome: 120 << 16 } })
    .code

const COMMENT_OR_TEXT = /\/\*[\s\S]*?\*\/|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'/g

/** Leaves out the rules that are known, and knows the others from then on. */
export const newRules = (sheet, known) =>
  rulesIn(sheet)
    .filter((rule) => !known.has(rule) && known.add(rule))
    .join('')

/** Those that more than one sheet has, in the order in which they stand there. */
export function repeatedRules(sheets) {
  const rules = sheets.flatMap((sheet) => [...new Set(rulesIn(sheet))])
  const once = new Set()
  const repeated = new Set(rules.filter((rule) => once.has(rule) || !once.add(rule)))
  return rules.filter((rule) => repeated.has(rule)).join('')
}

/** The rules of a sheet, each with all that is nested in it. */
function rulesIn(text) {
  const sheet = text.replace(COMMENT_OR_TEXT, (part) => (part.startsWith('/*') ? '' : part))
  const rules = []
  let [start, depth] = [0, 0]
  for (const { 0: mark, index } of sheet.matchAll(/"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|[{};]/g)) {
    if (mark === '{') depth += 1
    if (mark === '}') depth -= 1
    if (depth > 0 || (mark !== '}' && mark !== ';')) continue
    rules.push(sheet.slice(start, index + 1).trim())
    start = index + 1
  }
  return [...rules, sheet.slice(start).trim()]
}
