import { useLayoutEffect, useRef, useState } from 'react'
import type { SegmentField } from '../../shared/coding/noteKinds'
import { useAnnotations } from '../study/useStored'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'
import { annotatorDrafts, annotatorKey } from './annotatorDrafts'
import { OpenAnnotator } from './OpenAnnotator'
import type { Saved } from './savePassage'
import type { CorrectedTurns } from './useWordsNow'

export interface AnnotatorProps extends PassageSource {
  /** Whether the study's method shows the tools of interpretative phenomenological analysis. */
  showIpa: boolean
  /** Offers one-key actions beside chosen words, before the menu. */
  card?: boolean
  /** None while there is nothing to annotate. */
  target?: AnnotatorTarget
  /** Only where the words can be corrected meanwhile. */
  turns?: CorrectedTurns
  /** The host lets go of the target. Then the focus goes back to where it was, unless the host moves it. */
  onClose: () => void
  /** Something was saved; all but a memo can be undone in one step. What is given saves it once more. */
  onNotice: (text: string, isUndoable: boolean, repeat: () => Promise<unknown>) => void
  /** Adds a line to a field of the turn as it is now, with `appendNoteLine`. Can be called twice in a row. */
  onSegmentNote: (segmentId: string, field: SegmentField, text: string) => void
}

/** With the card, words that are only chosen, perhaps to be copied into a note, ask for nothing yet. */
const asksForSomething = ({ target, card }: AnnotatorProps) =>
  target !== undefined && (target.action !== undefined || !card)

/** Codes, notes, marks and all else that is done with chosen words. Mounted once by a screen. */
export function Annotator(props: AnnotatorProps) {
  const { target } = props
  /** As a power cut has left it. */
  const [begun] = useState(() => annotatorDrafts.get(annotatorKey(props)))
  /** The words stay with the interview that they were chosen in. */
  const [open, setOpen] = useState({
    id: 0,
    target: begun?.target ?? target,
    source: props as PassageSource,
  })
  const [isHeld, setHeld] = useState(begun !== undefined)
  const [alsoQuotation, setAlsoQuotation] = useState(true)
  // What is being written or saved is finished first, whether the host takes up other words or none.
  if (target !== open.target && !isHeld) {
    setOpen({ id: open.id + 1, target, source: props })
  }
  const latest = useRef(props)
  useLayoutEffect(() => {
    latest.current = props
  })

  function finish() {
    setHeld(false)
    const { target: next, onClose } = latest.current
    if (next === open.target || !asksForSomething(latest.current)) onClose()
  }

  function tellHost(
    { confirmation, isUndoable, lines }: Saved,
    segmentId: string,
    repeat: () => Promise<unknown>,
  ) {
    const { onSegmentNote, onNotice } = latest.current
    for (const [field, text] of lines) onSegmentNote(segmentId, field, text)
    onNotice(confirmation, isUndoable, repeat)
    finish()
  }

  // In a large study they are long: once they were needed they stay, for the next passage.
  useAnnotations(props.showIpa && open.id > 0 ? props.projectId : undefined)

  const shown = open.target
  if (!shown) return null
  return (
    <OpenAnnotator
      key={open.id}
      source={open.source}
      showIpa={props.showIpa}
      card={props.card ?? false}
      target={shown}
      begun={shown === begun?.target ? begun.draft : undefined}
      turns={props.turns}
      isWaitedFor={target !== shown && asksForSomething(props)}
      alsoQuotation={alsoQuotation}
      onAlsoQuotation={setAlsoQuotation}
      onHold={setHeld}
      onSaved={tellHost}
      onClose={finish}
    />
  )
}
