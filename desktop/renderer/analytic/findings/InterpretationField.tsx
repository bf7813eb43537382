import { useRef } from 'react'
import type { FindingsSection } from '../../../shared/analytic/analyticState'
import { paragraphsOf } from '../../../shared/export/accountBlocks'
import { mapValues } from '../../../shared/plain/mapValues'
import { followParagraphs } from '../../../shared/studio/followParagraphs'
import { Field } from '../../studio/Field'

interface InterpretationFieldProps {
  section: FindingsSection
  onChange: (change: (section: FindingsSection) => Partial<FindingsSection>) => void
}

/** The argument of a section. While it is written, placed quotations stay beside their paragraphs. */
export function InterpretationField({ section, onChange }: InterpretationFieldProps) {
  /** As the writer found it: what is cut and pasted back has then not moved. */
  const found = useRef<FindingsSection>(undefined)

  function write(text: string) {
    const { text: before, quotationPositions: places } = found.current ?? section
    const moved = places && followParagraphs(places, paragraphsOf(before), paragraphsOf(text))
    onChange(({ quotationPositions }) => ({
      text,
      // An undo can have taken a quotation from its place meanwhile.
      ...(quotationPositions && {
        quotationPositions: mapValues(quotationPositions, (place, id) => moved?.[id] ?? place),
      }),
    }))
  }

  return (
    <Field
      prose
      label="Interpretation"
      placeholder="Write your argument. Leave a blank line between paragraphs."
      value={section.text}
      change={write}
      onFocus={() => {
        found.current = section
      }}
      onBlur={() => {
        found.current = undefined
      }}
    />
  )
}
