import { transform } from 'lightningcss'

/**
 * A style that another one is composed of is copied into each sheet that does so. Loaded with a later screen, such a
 * copy would win over all that was built on the first one, so that looks would depend on the way through the screens.
 */
export const dropRepeatedRules = {
  name: 'drop-repeated-rules',
  generateBundle(_options, bundle) {
    const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk')
    const sheetsOf = (some) => some.flatMap(({ viteMetadata }) => [...viteMetadata.importedCss])
    const first = new Set(sheetsOf(chunks.filter(({ isEntry }) => isEntry)))
    const known = new Set()
    const clean = (name, known) => {
      bundle[name].source = shortened(name, newRules(`${bundle[name].source}`, known))
    }
    for (const name of first) clean(name, known)
    for (const name of new Set(sheetsOf(chunks))) if (!first.has(name)) clean(name, new Set(known))
  },
}

/** Only once the copies are gone: of two that are alike, the shortener would keep the later one. */
const shortened = (filename, sheet) =>
  transform({ filename, code: Buffer.from(sheet), minify: true, targets: { chrome: 120 << 16 } })
    .code

const COMMENT_OR_TEXT = /\/\*[\s\S]*?\*\/|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'/g

/** Leaves out the rules that are known, and knows the others from then on. */
export function newRules(sheet, known) {
  return rulesIn(sheet.replace(COMMENT_OR_TEXT, (part) => (part.startsWith('/*') ? '' : part)))
    .filter((rule) => !known.has(rule) && known.add(rule))
    .join('')
}

/** The rules of a sheet, each with all that is nested in it. */
function rulesIn(sheet) {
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
