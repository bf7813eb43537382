import { type RefObject, useMemo } from 'react'
import type { OpenInterview } from '../useInterview'
import { type FamilyLine, FamilyTicks } from './FamilyTicks'
import type { PageLook } from './PageLook'

interface LitFamilyProps {
  open: OpenInterview
  look: PageLook
  area: RefObject<HTMLElement | null>
  layout: string
  family: string
}

/** Where the statements of a personal theme are, while they are lit. */
export function LitFamily({ open, look, area, layout, family }: LitFamilyProps) {
  const { words, extracts, interview } = open
  const lines = useMemo(
    () =>
      words.segments.flatMap(({ id, line_number }): FamilyLine[] => {
        const keys = (extracts[id] ?? []).flatMap((extract) =>
          extract.pet === family && extract.note_kind === 'experiential' ? extract.id : [],
        )
        return keys.length > 0 ? [{ line: line_number, keys }] : []
      }),
    [words, extracts, family],
  )
  return (
    <FamilyTicks
      pane={area}
      lines={lines}
      transcriptId={interview.id}
      hue={look.hues.get(family) ?? 'var(--accent)'}
      family={family}
      layout={layout}
    />
  )
}
