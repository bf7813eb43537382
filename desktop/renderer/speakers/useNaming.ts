import { type RefObject, startTransition, useEffect, useState } from 'react'
import { sameName } from '../../shared/plain/sameName'
import { type ConfirmRequest, confirmDialog } from '../frame/dialogs/confirmDialog'
import { shownSpeaker } from './speakerWords'

interface Naming {
  /** Everybody who speaks in the interview. */
  labels: readonly string[]
  strip: RefObject<HTMLElement | null>
  /** Answers whether every turn has the new name now. */
  onRename: (from: string, to: string) => Promise<boolean>
  onRenamed: (from: string, to: string) => void
}

/** Where a name is typed. */
interface WantedField {
  label: string
  /** What had the focus when the name was given; none for a name that is to be changed, which is selected. */
  from?: Element | null
}

/** What is being typed as the speakers' names, and what happens when one is done. */
export function useNaming({ labels, strip, onRename, onRenamed }: Naming) {
  const [drafts, setDrafts] = useState<ReadonlyMap<string, string>>(new Map())
  const [wanted, setWanted] = useState<WantedField>()

  useEffect(() => {
    if (!wanted) return
    const { activeElement, body } = document
    // Whoever has gone on meanwhile is not called back.
    if (wanted.from !== undefined && activeElement !== wanted.from && activeElement !== body) return
    const fields = strip.current?.querySelectorAll<HTMLInputElement>('input[data-names]') ?? []
    const field = [...fields].find(({ dataset }) => dataset.names === wanted.label)
    field?.focus({ preventScroll: true })
    if (wanted.from === undefined) field?.select()
    field?.scrollIntoView({ block: 'nearest' })
  }, [strip, wanted])

  function setDraft(label: string, text?: string) {
    setDrafts((before) => {
      const after = new Map(before)
      if (text === undefined) after.delete(label)
      else after.set(label, text)
      return after
    })
  }

  async function name(label: string, typed: string) {
    const wish = typed.trim()
    if (!wish || wish === label) return
    const [draft, focused] = [drafts.get(label), document.activeElement]
    const taken = labels.find((other) => other !== label && sameName(other, wish))
    if (taken !== undefined && !(await confirmDialog(joining(label, taken)))) return
    const to = taken ?? wish
    if (!(await onRename(label, to))) return
    // With the new labels, which may be shown in a transition too.
    startTransition(() => {
      setDrafts((before) => {
        const after = new Map(before)
        const latest = after.get(label)
        after.delete(label)
        // Typed while the name was being changed.
        return latest === undefined || latest === draft ? after : after.set(to, latest)
      })
      onRenamed(label, to)
      setWanted({ label: to, from: focused })
    })
  }

  return { drafts, setDraft, name, select: (label: string) => setWanted({ label }) }
}

const joining = (label: string, taken: string): ConfirmRequest => ({
  title: `Join ${shownSpeaker(label)} with ${taken}?`,
  body: `Somebody in this interview is called ${taken} already. Joined, both are one person on every turn.`,
  confirmLabel: 'Join them',
  cancelLabel: 'Keep them apart',
})
