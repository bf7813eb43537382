import { paragraphsOf } from '../../../shared/export/accountBlocks'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'

/** Letters of a paragraph by which it is known. */
const SHOWN = 60

/** How the paragraphs of a text begin. */
export const openingsOf = (text: string): string[] =>
  paragraphsOf(text).map((paragraph) => paragraph.slice(0, SHOWN + 1))

interface QuotationPlaceProps {
  /** Its words; none when the passage is gone. */
  quote: string | undefined
  /** How each paragraph begins: one letter more than is shown says that it goes on. */
  openings: readonly string[]
  /** How many paragraphs come before it; without a place it closes the section. */
  place: number | undefined
  onPlace: (place: number | undefined) => void
}

/** Where a chosen quotation stands among the paragraphs of its section. */
export function QuotationPlace({ quote, openings, place, onPlace }: QuotationPlaceProps) {
  return (
    <label className={fields.group}>
      <span className={fields.label}>Position in this section</span>
      <Select
        aria-label={`Position quotation: ${quote?.slice(0, 50) ?? 'this quotation'}`}
        value={place === undefined ? '' : Math.min(place, openings.length)}
        onChange={({ target }) => onPlace(target.value === '' ? undefined : Number(target.value))}
      >
        <option value="">After the interpretation</option>
        <option value={0}>Before the interpretation</option>
        {openings.map((opening, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs are told apart by their place alone.
          <option key={index} value={index + 1}>
            {`After paragraph ${index + 1}: ${opening.slice(0, SHOWN)}${opening.length > SHOWN ? '…' : ''}`}
          </option>
        ))}
      </Select>
    </label>
  )
}
