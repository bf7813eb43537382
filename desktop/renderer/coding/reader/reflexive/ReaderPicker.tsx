/*
 * Gathers what the code picker needs for the chosen words and sends its events on to the functions
 * that act on the pane. It draws nothing while no words are chosen. A new pickerRound changes the
 * key, so the picker is mounted afresh and takes its initial query and reason again.
 */
import type { RefObject } from 'react'
import { nextCodeColour } from '../../../../shared/coding/codeColours'
import { annotationTones } from '../../../../shared/coding/markTones'
import { useRoomColours } from '../../../frame/appearance/useRoomColours'
import { exampleOf, type Used } from '../codeUse'
import { codePicked } from '../codingActions'
import { closePicker, rangeKey, typedFor } from '../picking'
import { stepFromCoding } from '../turnKeys'
import { useReader } from '../useReader'
import { RtaCodePicker } from './RtaCodePicker'
import type { RtaProps } from './RtaProps'

interface ReaderPickerProps extends RtaProps {
  root: RefObject<HTMLElement | null>
  watch: string
  used: Used
}

/** The picker for the chosen words. */
export function ReaderPicker({ pane, host, material, rta, look, ...props }: ReaderPickerProps) {
  const { root, watch, used } = props
  const { codes, extracts, byTurn } = material
  const { chosen, isCoding, error, unfinished, pickerRound, pickerQuery } = useReader(
    pane,
    (state) => state,
  )
  const { paper, ink } = useRoomColours()
  // Has to stay below the hooks, which must run whether or not words are chosen.
  if (!chosen) return null
  // Counts passages on exactly the chosen words. With 10 to 20 chosen, a passage from 10 to 25
  // does not make its codes count as applied. One without a span fails the first test, so its end
  // is not read.
  const here = (byTurn[chosen.turn.id] ?? []).filter(
    ({ span }) => span?.start === chosen.start && span.end === chosen.end,
  )
  // A code whose reason could not be kept can be tried again.
  const applied = here.flatMap(({ extract }) => extract.code_ids).filter((id) => id !== unfinished)
  const fresh = nextCodeColour(codes.map(({ color }) => color))
  return (
    <RtaCodePicker
      key={pickerRound}
      root={root}
      watch={watch}
      codes={codes}
      archived={new Set(rta.archivedCodeIds)}
      used={used}
      applied={new Set(applied)}
      exampleFor={(codeId) => exampleOf(extracts, host.project.transcripts, host.caseId, codeId)}
      colour={look.tones.ofCode}
      newColour={annotationTones(fresh, paper, ink).marker}
      isBusy={isCoding}
      error={error}
      initialQuery={pickerQuery}
      initialBecause={typedFor(pane, chosen)?.because ?? ''}
      onType={(query, because) => {
        // Kept with its range, so that typedFor can tell whether the reason belongs to the words
        // now chosen. It is set on the pane directly and not through pane.set.
        pane.typed = { range: rangeKey(chosen), query, because }
      }}
      onPick={(picked, because, keepOpen) => codePicked(pane, picked, because, keepOpen)}
      onStep={(by) => stepFromCoding(pane, by)}
      onClose={(why) => closePicker(pane, why)}
    />
  )
}
