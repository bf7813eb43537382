import { hexText, mixInto, plainHex, rgb } from '../plain/colourMath'
import { STATEMENT_COLORS, statementColor, statementFill } from './statementColors'

const INK = rgb('#2b2a26')

/** The dot beside a statement: its fill darkened, for a colour that has no dot of its own. */
export function statementDot(colour: string | null | undefined): string {
  const [amber] = STATEMENT_COLORS
  const known = statementColor(colour)
  const fill = plainHex(statementFill(colour))
  return known?.dot ?? (fill ? hexText(mixInto(rgb(fill), INK, 0.65)) : amber.dot)
}
