import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { MARK_ITEMS } from '../../shared/coding/passageMarks'
import { giveFocusBack } from '../frame/dialogs/returnFocus'
import { letGoOfWords } from '../frame/letGoOfWords'
import { useHeldPage } from '../frame/useHeldPage'
import type { AnnotatorTarget, PassageSource } from './AnnotatorTarget'
import { type Draft, isWritten } from './Draft'
import { Panel } from './Panel'
import { PANEL_FIELDS, panelLabel } from './PanelFields'
import { PassageMenu } from './PassageMenu'
import { hasStatement } from './passage'
import type { Saved } from './savePassage'
import { useAnnotating } from './useAnnotating'
import { isInAnnotator, useClosing } from './useClosing'
import { useKeysOn } from './useKeysOn'
import { type CorrectedInterview, useWordsNow } from './useWordsNow'
import { WordsCard } from './WordsCard'

interface OpenAnnotatorProps {
  source: PassageSource
  draftKey: string
  showIpa: boolean
  card: boolean
  target: AnnotatorTarget
  /** What was written about them before. */
  begun: Draft | undefined
  interview: CorrectedInterview | undefined
  /** The researcher went on from it while it was being saved. */
  isLeft: boolean
  /** Another passage is being annotated. */
  isCovered: boolean
  isWaitedFor: boolean
  alsoQuotation: boolean
  onAlsoQuotation: (isWanted: boolean) => void
  /** Whether something is being written or saved; nobody asks once it is left. */
  onHold: ((isHeld: boolean) => void) | undefined
  /** With the turn that the words stand in by then, and what saves the same once more. */
  onSaved: (saved: Saved, segmentId: string, repeat: () => Promise<unknown>) => void
  onLeave: () => void
  onClose: () => void
}

/** The annotator on one passage. */
export function OpenAnnotator(props: OpenAnnotatorProps) {
  const { showIpa, isLeft, isWaitedFor, onHold, onClose } = props
  const target = useWordsNow(props.target, props.interview)
  const annotating = useAnnotating({
    ...props,
    target,
    onSaved(saved, repeat, isDone) {
      props.onSaved(saved, target.segment.id, repeat)
      if (!isDone) return
      // Before the next key can come.
      if (isSeen && isInAnnotator(document.activeElement)) focusOn(opener)
      onClose()
    },
  })
  const { stage, draft, atOnce, passage, isSaving, run } = annotating
  /** Chosen in the menu, it asks for nothing more: one goes on with the text at once. */
  const isUnderWay = isSaving && stage === 'menu'
  const isSeen = !props.isCovered && !(isLeft && isSaving) && !isUnderWay
  const isWriting = isSaving || (stage === 'panel' && isWritten(draft))
  /** A save that fails has to find somebody to tell. */
  const close = () => {
    if (!isSaving) onClose()
  }
  const [isInTheWay, setInTheWay] = useState(false)
  const hold = () => setInTheWay(true)
  const waitFor = useGoingOn(isSaving, annotating.failure)
  useHeldPage(isWriting, (goOn) => {
    hold()
    waitFor(goOn)
  })
  const [opener] = useState(() => document.activeElement)
  const leave = () => {
    letGoOfWords(opener)
    close()
  }
  useClosing({ stage: stage === 'panel' ? 'panel' : 'menu', isSeen, isWriting, close, leave, hold })
  useKeysOn(isSeen && annotating.isAllSent, opener, props)
  useLayoutEffect(() => {
    if (isUnderWay) letGoOfWords(opener)
  }, [isUnderWay, opener])
  useEffect(() => (isSeen ? () => giveFocusBack(opener) : undefined), [isSeen, opener])
  useEffect(() => onHold?.(isWriting), [isWriting, onHold])

  if (stage === 'hidden' || !isSeen) return null
  if (stage === 'card') {
    return <WordsCard target={target} isSaving={isSaving} run={run} close={close} />
  }
  if (stage === 'menu') {
    return (
      <PassageMenu
        target={target}
        showIpa={showIpa}
        hasStatement={hasStatement(passage)}
        run={run}
      />
    )
  }
  const { action, kind } = draft
  const mark = MARK_ITEMS.find(({ id }) => id === atOnce)
  const Fields = action && PANEL_FIELDS[action]
  return (
    <Panel
      target={target}
      label={action ? panelLabel(action, kind) : (mark?.label ?? 'Save as quotation')}
      isWide={action === 'ipa_note'}
      failure={annotating.failure}
      isWaitedFor={isWaitedFor || isInTheWay}
      isSaving={isSaving}
      isBack={isLeft || atOnce !== undefined}
      onSave={annotating.save}
      onCancel={leave}
    >
      {(id) => Fields && <Fields {...props} {...annotating} id={id} />}
    </Panel>
  )
}

function focusOn(place: Element | null): void {
  if (place instanceof HTMLElement) place.focus({ preventScroll: true })
}

/** What is asked for during a save comes after it, unless the save fails. */
function useGoingOn(isSaving: boolean, failure: string | undefined): (goOn: () => void) => void {
  const waiting = useRef<(() => void)[]>([])
  useEffect(() => {
    if (failure) waiting.current = []
  }, [failure])
  useEffect(
    () => () => {
      // Until then the page is held.
      for (const goOn of waiting.current) queueMicrotask(goOn)
    },
    [],
  )
  return (goOn) => {
    if (isSaving) waiting.current.push(goOn)
  }
}
