/** A fill for a statement's words, and the darker marker beside them. */
interface StatementSwatch {
  key: string
  label: string
  bg: string
  dot: string
}

const AMBER: StatementSwatch = { key: 'amber', label: 'Amber', bg: '#f2d382', dot: '#b8892f' }

/** The first stands for a statement without a colour. */
export const STATEMENT_COLORS: readonly [StatementSwatch, ...StatementSwatch[]] = [
  AMBER,
  { key: 'rose', label: 'Rose', bg: '#eec2bf', dot: '#b26762' },
  { key: 'sky', label: 'Sky', bg: '#b5d6e8', dot: '#4f7f9d' },
  { key: 'sage', label: 'Sage', bg: '#c4dcae', dot: '#6b8a52' },
  { key: 'lilac', label: 'Lilac', bg: '#d6c1ec', dot: '#7f66a3' },
  { key: 'sand', label: 'Sand', bg: '#ded0a8', dot: '#97854f' },
]

/** The paler fills that earlier statements were saved with, in the order of the swatches. */
const EARLIER_FILLS = ['#f3e4c2', '#f0dcdc', '#d8e5ec', '#dde7d5', '#e4ddec', '#e8e2d4']

type Colour = string | null | undefined

/** An earlier fill as the present one; any other colour as it is. */
export function normalizeStatementBg(colour: Colour): string | undefined {
  if (!colour) return undefined
  return STATEMENT_COLORS[EARLIER_FILLS.indexOf(colour.toLowerCase())]?.bg ?? colour
}

/** What a statement's words are filled with. */
export const statementFill = (colour?: Colour): string => normalizeStatementBg(colour) ?? AMBER.bg

export function statementColor(colour: Colour): StatementSwatch | undefined {
  const fill = normalizeStatementBg(colour)?.toLowerCase()
  return STATEMENT_COLORS.find((swatch) => swatch.bg === fill)
}

export const statementColorLabel = (colour: Colour): string => statementColor(colour)?.label ?? ''

/** The first colour that no other statement on the turn has; when all are taken, they go round. */
export function nextStatementColor(used: readonly Colour[]): StatementSwatch {
  const fills = new Set(used.flatMap((colour) => normalizeStatementBg(colour)?.toLowerCase() ?? []))
  const free = STATEMENT_COLORS.find((swatch) => !fills.has(swatch.bg))
  return free ?? STATEMENT_COLORS[fills.size % STATEMENT_COLORS.length] ?? AMBER
}

/** What a document prints a statement with. */
export function exportFills(colour: Colour): { fill: string; dot: string } {
  const known = statementColor(colour)
  return { fill: known?.bg ?? (colour || AMBER.bg), dot: (known ?? AMBER).dot }
}
