import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'

interface QuotationPlaceProps {
  /** Its words; none when the passage is gone. */
  quote: string | undefined
  paragraphs: readonly string[]
  /** How many paragraphs come before it; without a place it closes the section. */
  place: number | undefined
  onPlace: (place: number | undefined) => void
}

/** Where a chosen quotation stands among the paragraphs of its section. */
export function QuotationPlace({ quote, paragraphs, place, onPlace }: QuotationPlaceProps) {
  return (
    <label className={fields.group}>
      <span className={fields.label}>Position in this section</span>
      <Select
        aria-label={`Position quotation: ${quote?.slice(0, 50) ?? 'this quotation'}`}
        value={place === undefined ? '' : Math.min(place, paragraphs.length)}
        onChange={({ target }) => onPlace(target.value === '' ? undefined : Number(target.value))}
      >
        <option value="">After the interpretation</option>
        <option value={0}>Before the interpretation</option>
        {paragraphs.map((paragraph, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs are told apart by their place alone.
          <option key={index} value={index + 1}>
            {`After paragraph ${index + 1}: ${paragraph.slice(0, 60)}${paragraph.length > 60 ? '…' : ''}`}
          </option>
        ))}
      </Select>
    </label>
  )
}
