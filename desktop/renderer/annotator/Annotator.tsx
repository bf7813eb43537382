import { useLayoutEffect, useRef, useState } from 'react'
import type { SegmentField } from '../../shared/coding/noteKinds'
import { useAnnotations } from '../study/useStored'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'
import { annotatorDrafts, annotatorKeys } from './annotatorDrafts'
import type { Draft } from './Draft'
import { OpenAnnotator } from './OpenAnnotator'
import type { Saved } from './savePassage'
import type { CorrectedInterview } from './useWordsNow'

export interface AnnotatorProps extends PassageSource {
  /** Whether the study's method shows the tools of interpretative phenomenological analysis. */
  showIpa: boolean
  /** Offers one-key actions beside chosen words, before the menu. */
  card?: boolean
  /** None while there is nothing to annotate. */
  target?: AnnotatorTarget
  /** Only where the words can be corrected meanwhile. */
  interview?: CorrectedInterview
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

/** A passage that the annotator is open on. */
interface OpenPassage {
  id: number
  target: AnnotatorTarget | undefined
  /** The words stay with the interview that they were chosen in. */
  source: PassageSource
  draftKey: string
  begun?: Draft
}

const openOn = (id: number, props: AnnotatorProps): OpenPassage => ({
  ...{ id, target: props.target, source: props },
  draftKey: `${annotatorKeys(props)}open-${id}`,
})

/** As a power cut has left them. */
const begunIn = (source: PassageSource): OpenPassage[] =>
  annotatorDrafts.keys(annotatorKeys(source)).flatMap((draftKey, id) => {
    const begun = annotatorDrafts.get(draftKey)
    return begun ? { id, target: begun.target, source, draftKey, begun: begun.draft } : []
  })

/** Codes, notes, marks and all else that is done with chosen words. Mounted once by a screen. */
export function Annotator(props: AnnotatorProps) {
  const { target } = props
  const [begun] = useState(() => begunIn(props))
  const [open, setOpen] = useState(() => begun.at(-1) ?? openOn(0, props))
  /** What the researcher has gone on from while it was being saved. It is seen again only if it can't be. */
  const [left, setLeft] = useState(begun.slice(0, -1))
  const [isHeld, setHeld] = useState(begun.length > 0)
  const [alsoQuotation, setAlsoQuotation] = useState(true)
  // What is being written or saved is finished first, whether the host takes up other words or none.
  if (target !== open.target && !isHeld) setOpen(openOn(open.id + 1, props))
  const latest = useRef(props)
  useLayoutEffect(() => {
    latest.current = props
  })

  function letGo() {
    setHeld(false)
    const { target: next, onClose } = latest.current
    if (next === open.target || !asksForSomething(latest.current)) onClose()
  }
  function close(passage: OpenPassage) {
    if (left.includes(passage)) setLeft((now) => now.filter((each) => each !== passage))
    else letGo()
  }
  function tellHost(
    { confirmation, isUndoable, lines }: Saved,
    segmentId: string,
    repeat: () => Promise<unknown>,
  ) {
    const { onSegmentNote, onNotice } = latest.current
    for (const [field, text] of lines) onSegmentNote(segmentId, field, text)
    onNotice(confirmation, isUndoable, repeat)
  }

  // In a large study they are long: once they were needed they stay, for the next passage.
  useAnnotations(props.showIpa && open.id > 0 ? props.projectId : undefined)

  const all = [...left.filter((each) => each !== open), open].filter((each) => each.target)
  return all.map((passage) => (
    <OpenAnnotator
      key={passage.id}
      source={passage.source}
      draftKey={passage.draftKey}
      showIpa={props.showIpa}
      card={props.card ?? false}
      target={passage.target as AnnotatorTarget}
      begun={passage.begun}
      interview={props.interview}
      isLeft={left.includes(passage)}
      isCovered={passage !== all.at(-1)}
      isWaitedFor={passage === open && target !== open.target && asksForSomething(props)}
      alsoQuotation={alsoQuotation}
      onAlsoQuotation={setAlsoQuotation}
      onHold={passage === open ? setHeld : undefined}
      onSaved={tellHost}
      onLeave={() => {
        setLeft((now) => [...now, passage])
        letGo()
      }}
      onClose={() => close(passage)}
    />
  ))
}
