import { type KeyboardEvent, useLayoutEffect, useRef, useState } from 'react'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Toggles } from '../../frame/controls/Toggles'
import text from '../../frame/controls/text.module.css'
import { useAttempt } from '../../frame/saving/useAttempt'
import { SupervisionDateLine } from '../../records/supervision/SupervisionDateLine'
import { useDiary } from '../../study/useStored'
import type { ChosenWords } from './chosenWords'
import { EarlierReflections, earlierReflections } from './EarlierReflections'
import type { Kept } from './KeptNotice'
import { keepReflection } from './keepReflection'
import { QuotedWords } from './QuotedWords'
import type { ReflectionContext } from './ReflectionContext'
import styles from './ReflectionPanel.module.css'
import { reflectionPrompt, reflectionSubject } from './reflectionWords'
import { KINDS, useFiling } from './useFiling'
import { usePlacedQuote } from './usePlacedQuote'
import type { useReflectionDraft } from './useReflectionDraft'

interface ReflectionPanelProps {
  projectId: string
  context: ReflectionContext
  /** Where in the studio the researcher is. */
  phase: string | undefined
  draft: ReturnType<typeof useReflectionDraft>
  words: ChosenWords | undefined
  onDropWords: () => void
  isOpen: boolean
  onPutAway: (byKey: boolean) => void
  onKept: (kept: Kept) => void
}

/** Where a reflection is written, about the place the researcher works at. */
export function ReflectionPanel(props: ReflectionPanelProps) {
  const { projectId, context, phase, draft, words, isOpen, onPutAway } = props
  const [asked, setAsked] = useState(0)
  const { isBusy: isKeeping, error, setError, attempt } = useAttempt()
  const box = useRef<HTMLTextAreaElement>(null)
  const quote = usePlacedQuote(projectId, context.transcript_id, words)
  const filing = useFiling(projectId)
  const diary = useDiary(projectId).value
  const earlier = earlierReflections(diary ?? [], context)
  const isFirstHere = diary !== undefined && earlier.length === 0

  const [wasOpen, setWasOpen] = useState(isOpen)
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen)
    if (isOpen) {
      filing.begin()
      setError('')
    }
  }
  useLayoutEffect(() => {
    const { current: field } = box
    if (!isOpen || !field) return
    field.focus({ preventScroll: true })
    field.setSelectionRange(field.value.length, field.value.length)
  }, [isOpen])

  const isBlank = !draft.text.trim()
  const canKeep = !isBlank && !isKeeping && filing.isKnown

  async function keep(byKey: boolean) {
    if (!canKeep) return
    await attempt(async () => {
      const { link, told } = filing
      const entry = await keepReflection({ projectId, context, quote, supervision: link })
      props.onKept({ entry, told })
      onPutAway(byKey)
    })
  }

  function pressKey(event: KeyboardEvent) {
    if (event.key === 'Escape') onPutAway(true)
    else if (event.key === 'Enter' && (event.metaKey || event.ctrlKey)) void keep(true)
    else return
    event.preventDefault()
    event.stopPropagation()
  }

  /** The action, and back to the words. */
  const andWrite =
    <Args extends unknown[]>(action: (...args: Args) => void) =>
    (...args: Args) => {
      action(...args)
      box.current?.focus()
    }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of the fields inside.
    <div className={styles.panel} onKeyDown={pressKey}>
      <div className={styles.about}>
        <Toggles
          label="What this is"
          names={KINDS}
          value={filing.kind}
          onChoose={andWrite(filing.setKind)}
        />
        <p>{reflectionSubject(context.title, phase)}</p>
        {filing.link && (
          <SupervisionDateLine
            projectId={projectId}
            meetings={filing.meetings}
            entries={diary ?? []}
            value={filing.link}
            today={filing.today}
            onChange={andWrite(filing.setLink)}
          />
        )}
      </div>
      {quote && <QuotedWords quote={quote} onDrop={andWrite(props.onDropWords)} />}
      <textarea
        ref={box}
        className={styles.box}
        aria-label={KINDS[filing.kind]}
        placeholder={filing.question ?? reflectionPrompt(context, asked, isFirstHere)}
        spellCheck
        readOnly={isKeeping}
        value={draft.text}
        onChange={(event) => {
          setError('')
          draft.write(event.target.value)
        }}
      />
      {filing.kind === 'reflection' && isBlank && (
        <button
          type="button"
          className={styles.another}
          onClick={andWrite(() => setAsked(asked + 1))}
        >
          Another question
        </button>
      )}
      <Failure error={error || draft.error} />
      <div className={styles.actions}>
        <button
          type="button"
          className={buttons.primary}
          disabled={!canKeep}
          onClick={() => keep(false)}
        >
          {isKeeping ? 'Saving…' : filing.action}
        </button>
        <button type="button" className={buttons.quiet} onClick={() => onPutAway(false)}>
          Put away
        </button>
        <span className={text.small}>⌘↩</span>
      </div>
      {filing.kind === 'reflection' && earlier.length > 0 && (
        <EarlierReflections projectId={projectId} entries={earlier} />
      )}
    </div>
  )
}
