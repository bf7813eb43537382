import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { WrittenKind } from '../../shared/coding/noteKinds'
import { MARK_ITEMS } from '../../shared/coding/passageMarks'
import { friendlyError } from '../frame/errorWords'
import { finishBeforeClosing } from '../frame/saving/lastWrites'
import { useKeptWhileOpen } from '../frame/saving/useKeptWhileOpen'
import { transcriptKey, transcriptSaves } from '../transcript/transcriptSaves'
import type {
  AnnotatorAction,
  AnnotatorTarget,
  AtOnceAction,
  PassageSource,
} from './AnnotatorTarget'
import { annotatorDrafts } from './annotatorDrafts'
import { type Draft, draftFor, isWritten, restOf } from './Draft'
import type { Passage } from './passage'
import { type Saved, saveAtOnce, savePanel } from './savePassage'
import { usePassageLists } from './usePassageLists'

const isAtOnce = (action: string): action is AtOnceAction =>
  action === 'quote_bank' || MARK_ITEMS.some(({ id }) => id === action)

/** The at-once action that the host asks for itself, if it is one. */
function presetAtOnce({ action }: AnnotatorTarget): AtOnceAction | undefined {
  const wanted = action?.replace(/^mark:/, '')
  return wanted && isAtOnce(wanted) ? wanted : undefined
}

/** The menu or the card offers actions; a panel asks for what one of them needs. */
export type Stage = 'hidden' | 'card' | 'menu' | 'panel'

function stageOf(target: AnnotatorTarget, draft: Draft, hasFailed: boolean, card: boolean): Stage {
  if (draft.action || hasFailed) return 'panel'
  if (target.action) return 'hidden'
  return card && !target.wholeTurn ? 'card' : 'menu'
}

interface Annotating {
  source: PassageSource
  draftKey: string
  target: AnnotatorTarget
  begun: Draft | undefined
  showIpa: boolean
  card: boolean
  alsoQuotation: boolean
  /** Not done yet, it goes on with what was typed meanwhile. */
  onSaved: (saved: Saved, repeat: () => Promise<unknown>, isDone: boolean) => void
}

/** What is being done with one passage, from the choice of an action to the save. */
export function useAnnotating(props: Annotating) {
  const { source, target, showIpa, card, alsoQuotation, onSaved } = props
  const [draft, setDraft] = useState(() => props.begun ?? draftFor(target))
  const [atOnce, setAtOnce] = useState(() => presetAtOnce(target))
  /** Empty while it is being tried again. */
  const [failure, setFailure] = useState<string>()
  /** What is being saved. */
  const [sent, setSent] = useState<Draft>()
  const stage = stageOf(target, draft, failure !== undefined, card)
  /** Known at once, while a second press can come before the next render. */
  const running = useRef(false)
  /** By the end of a save, more can be typed, and the host be elsewhere. */
  const latest = useRef({ draft, onSaved })
  useLayoutEffect(() => {
    latest.current = { draft, onSaved }
  })
  const [sentTo] = useState(() => new Set<string>())
  const { extracts, suggestions } = usePassageLists(source, draft, showIpa && stage === 'menu')
  const passage: Passage = { source, target, extracts }

  async function write(begin: () => Promise<Saved>) {
    if (running.current) return
    running.current = true
    setSent(draft)
    if (failure) setFailure('')
    let saved: Saved | undefined
    try {
      // What was typed before is undone apart from this.
      await transcriptSaves.flush(transcriptKey(source.projectId, source.transcriptId))
      saved = await finishBeforeClosing(begin())
    } catch (problem) {
      setFailure(friendlyError(problem))
    }
    running.current = false
    setSent(undefined)
    if (!saved) return
    const rest = restOf(draft, latest.current.draft)
    // At once: another letter would bring back all that is in the field until then.
    if (isWritten(rest)) flushSync(() => setDraft(rest))
    latest.current.onSaved(saved, begin, !isWritten(rest))
  }

  function run(action: AnnotatorAction, kind: WrittenKind = draft.kind) {
    if (running.current) return
    if (isAtOnce(action)) {
      setAtOnce(action)
      void write(() => saveAtOnce(passage, action))
    } else if (action === 'statement') setDraft({ ...draft, action: 'note', kind: 'experiential' })
    else setDraft({ ...draft, action, kind })
  }

  const save = () => {
    const { action } = draft
    if (action) return write(() => savePanel[action]({ ...passage, draft, alsoQuotation, sentTo }))
    if (atOnce) return write(() => saveAtOnce(passage, atOnce))
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the passage arrives.
  useEffect(() => {
    if (atOnce) void save()
  }, [])

  const written = useMemo(() => (isWritten(draft) ? { target, draft } : undefined), [target, draft])
  useKeptWhileOpen(annotatorDrafts, props.draftKey, written)

  const change = (fields: Partial<Draft>) => setDraft((now) => ({ ...now, ...fields }))
  const isSaving = sent !== undefined
  const isAllSent = isSaving && !isWritten(restOf(sent, draft))
  const done = { failure, isSaving, isAllSent }
  return { stage, draft, change, atOnce, ...done, passage, suggestions, run, save }
}
