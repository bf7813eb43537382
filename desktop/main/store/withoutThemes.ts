/** Lines of the audit trail that name personal themes. */
const ABOUT_THEMES =
  /^- \S+: (?:PET |Case theme |Exploratory group adopted |Experiential statement moved )/
const RENAMED = /PET renamed: "(.+)" → "(.+)"$/
/** A name can have quotation marks of its own, so what follows it counts too. */
const NAME = /"(.+?)"(?=$| → "| \(\d|\.$| to "| moved to "| removed from )/g

/**
 * The audit trail without the personal themes of a deleted interview. Its lines don't say whose a theme was:
 * only names that another interview is known to have had stay, under their earlier names too.
 */
export function withoutThemes(trail: string, others: readonly string[]): string {
  const kept = new Set([...others, 'Not yet in a theme'])
  const clean = (line: string) => {
    if (!ABOUT_THEMES.test(line)) return line
    const [, from = '', to = ''] = RENAMED.exec(line) ?? []
    if (kept.has(to)) kept.add(from)
    return line.replace(NAME, (quoted, name) => (kept.has(name) ? quoted : '"…"'))
  }
  // The newest first, so that a name leads to those before it.
  return trail.split('\n').reverse().map(clean).reverse().join('\n')
}

/** The same for the label of an undo step. */
export const labelWithoutTheme = (label: string, others: readonly string[] = []): string =>
  label.replace(/(?<= personal theme) “(.+)”$/, (named, name) =>
    others.includes(name) ? named : '',
  )
