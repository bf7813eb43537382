import { useEffect, useMemo, useRef, useState } from 'react'
import type { WrittenKind } from '../../shared/coding/noteKinds'
import { MARK_ITEMS } from '../../shared/coding/passageMarks'
import { friendlyError } from '../frame/errorWords'
import { useKeptWhileOpen } from '../frame/saving/useKeptWhileOpen'
import { transcriptKey, transcriptSaves } from '../transcript/transcriptSaves'
import type {
  AnnotatorAction,
  AnnotatorTarget,
  AtOnceAction,
  PassageSource,
} from './AnnotatorTarget'
import { annotatorDrafts, annotatorKey } from './annotatorDrafts'
import { type Draft, draftFor, isWritten } from './Draft'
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
  target: AnnotatorTarget
  begun: Draft | undefined
  showIpa: boolean
  card: boolean
  alsoQuotation: boolean
  onSaved: (saved: Saved, repeat: () => Promise<unknown>) => void
}

/** What is being done with one passage, from the choice of an action to the save. */
export function useAnnotating(props: Annotating) {
  const { source, target, showIpa, card, alsoQuotation, onSaved } = props
  const [draft, setDraft] = useState(() => props.begun ?? draftFor(target))
  const [atOnce, setAtOnce] = useState(() => presetAtOnce(target))
  /** Empty while it is being tried again. */
  const [failure, setFailure] = useState<string>()
  const [isSaving, setSaving] = useState(false)
  const stage = stageOf(target, draft, failure !== undefined, card)
  /** Known at once, while a second press can come before the next render. */
  const running = useRef(false)
  const [sentTo] = useState(() => new Set<string>())
  const { extracts, suggestions } = usePassageLists(source, draft, showIpa && stage === 'menu')
  const passage: Passage = { source, target, extracts }

  async function write(begin: () => Promise<Saved>) {
    if (running.current) return
    running.current = true
    setSaving(true)
    if (failure) setFailure('')
    let saved: Saved | undefined
    try {
      // What was typed before is undone apart from this.
      await transcriptSaves.flush(transcriptKey(source.projectId, source.transcriptId))
      saved = await begin()
    } catch (problem) {
      setFailure(friendlyError(problem))
    }
    running.current = false
    setSaving(false)
    if (saved) onSaved(saved, begin)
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
  useKeptWhileOpen(annotatorDrafts, annotatorKey(source), written)

  const change = (fields: Partial<Draft>) => setDraft((now) => ({ ...now, ...fields }))
  return { stage, draft, change, atOnce, failure, isSaving, passage, suggestions, run, save }
}
