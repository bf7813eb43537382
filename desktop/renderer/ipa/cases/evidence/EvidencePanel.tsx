import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import { turnFinder } from '../../../../shared/coding/turnFinder'
import { countOf } from '../../../../shared/plain/countOf'
import { useSourceDialog } from '../../../coding/useSourceDialog'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import { Fold } from '../../../frame/controls/Fold'
import text from '../../../frame/controls/text.module.css'
import { Waiting } from '../../../frame/controls/Waiting'
import { useFocusReturn } from '../../../frame/dialogs/useFocusReturn'
import { friendlyError } from '../../../frame/errorWords'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { useHeardAt } from '../../../study/useHeardAt'
import type { StudioDesk } from '../../StudioDesk'
import { useCrossCase } from '../useCrossCase'
import {
  type CrossCaseEvidence,
  evidenceSummary,
  type ResolvedEvidence,
  resolveEvidence,
} from './crossCaseEvidence'
import styles from './EvidencePanel.module.css'
import type { EvidenceSelection } from './EvidenceSelection'
import { Passage } from './Passage'
import { PetEvidence } from './PetEvidence'

interface EvidencePanelProps {
  desk: StudioDesk
  selection: EvidenceSelection
}

/** What stands behind a theme, each passage one step from where it was said. */
export function EvidencePanel({ desk, selection }: EvidencePanelProps) {
  const model = useCrossCase(desk)
  const resolved = useMemo(() => model && resolveEvidence(selection, model), [model, selection])
  const panel = useRef<HTMLElement>(null)
  const heading = useRef<HTMLHeadingElement>(null)
  useFocusReturn(panel)
  const isReady = resolved !== undefined
  useLayoutEffect(() => {
    if (isReady) heading.current?.focus({ preventScroll: true })
  }, [isReady])
  const source = useSource(desk, selection)
  const close = () => desk.set({ evidence: undefined })
  if (!model || !resolved) return null
  const { title = 'Theme no longer available' } = resolved
  return (
    <>
      <section
        ref={panel}
        aria-label="Linked evidence"
        className={styles.panel}
        onKeyDown={(event) => {
          if (event.key !== 'Escape') return
          event.stopPropagation()
          close()
        }}
      >
        <header className={styles.head}>
          <div>
            <p className={text.small}>
              {selection.writeup ? 'Quotes marked for write-up' : 'Linked evidence'}
            </p>
            <h2
              ref={heading}
              tabIndex={-1}
              title={title}
              className={`${styles.title} ${text.twoLines}`}
            >
              {title}
            </h2>
            {selection.caseId && <p>{model.caseLabel(selection.caseId)}</p>}
          </div>
          <button
            type="button"
            aria-label="Close linked evidence"
            className={buttons.quiet}
            onClick={close}
          >
            Close
          </button>
        </header>
        <Counts resolved={resolved} />
        {source.isOpening && <Waiting>Opening source…</Waiting>}
        <Failure error={source.error} />
        {/* A theme that is shown alone begins open, also when it stood among others before. */}
        <Evidence
          key={JSON.stringify(selection)}
          desk={desk}
          model={model}
          resolved={resolved}
          showSource={source.show}
        />
      </section>
      {source.dialog}
    </>
  )
}

function Counts({ resolved: { pets, annotations } }: { resolved: ResolvedEvidence }) {
  const { statements, items, flags } = useMemo(() => evidenceSummary(annotations), [annotations])
  const counts = [
    countOf(pets.length, 'personal theme'),
    countOf(statements, 'statement'),
    countOf(items, 'linked passage'),
  ]
  return (
    <>
      <p className={text.small}>{counts.join(' · ')}</p>
      {flags.length > 0 && (
        <Fold title={`Your flags ${flags.length}`}>
          <dl className={styles.flags}>
            {flags.map(([label, count]) => (
              <div key={label}>
                <dt>{label}</dt>
                <dd>{count}</dd>
              </div>
            ))}
          </dl>
        </Fold>
      )}
      {items === 0 && (
        <p className={text.quiet}>
          {pets.length > 0
            ? 'The personal theme is linked. No passages are linked to it yet.'
            : 'No evidence is linked here yet.'}
        </p>
      )}
    </>
  )
}

interface EvidenceProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  resolved: ResolvedEvidence
  showSource: (passage: Annotation) => void
}

function Evidence({ desk, model, resolved, showSource }: EvidenceProps) {
  const { pets, annotations } = resolved
  const direct = useMemo(() => {
    const ofPets = new Set(pets.flatMap((pet) => pet.annotations.map(({ id }) => id)))
    return annotations.filter(({ id }) => !ofPets.has(id))
  }, [pets, annotations])
  const inReach = useRowsInReach(direct)
  const heardAt = useHeardAt(desk.project.id)
  return (
    <div>
      {pets.map((pet) => (
        <PetEvidence
          key={pet.theme.id}
          desk={desk}
          pet={pet}
          caseLabel={model.caseLabel(pet.caseId)}
          startsOpen={pets.length === 1}
          showSource={showSource}
        />
      ))}
      <ul>
        {inReach.rows.map((passage) => {
          const label = model.caseLabel(passage.transcript_id)
          return (
            <Passage
              key={passage.id}
              desk={desk}
              passage={passage}
              link={`${label} · linked directly to the group theme`}
              detail={[label, heardAt(passage)].filter(Boolean).join(' · ')}
              showSource={showSource}
            />
          )
        })}
      </ul>
      {inReach.end}
    </div>
  )
}

/** Where a passage was said. Another selection takes away what was asked for on the last one. */
function useSource(desk: StudioDesk, selection: EvidenceSelection) {
  const [isOpening, setOpening] = useState(false)
  const [error, setError] = useState('')
  const { show, close, dialog } = useSourceDialog(desk.project, (...place) =>
    desk.openTranscriptAt(...place),
  )
  const latest = useRef<Annotation>(undefined)
  const { kind, id, caseId, writeup } = selection
  // biome-ignore lint/correctness/useExhaustiveDependencies: with another selection, all of it begins anew.
  useEffect(
    () => () => {
      latest.current = undefined
      close()
      setOpening(false)
      setError('')
    },
    [close, kind, id, caseId, writeup],
  )
  async function showPassage(passage: Annotation) {
    latest.current = passage
    setOpening(true)
    setError('')
    try {
      await show({
        transcriptId: passage.transcript_id,
        find: ({ segments }) => statementOf(passage, turnFinder(segments)(passage)),
      })
    } catch (failure) {
      setError(friendlyError(failure))
    }
    if (latest.current === passage) setOpening(false)
  }
  return { isOpening, error, dialog, show: (passage: Annotation) => void showPassage(passage) }
}

function statementOf(passage: Annotation, turn?: { id: string; line_number: number }) {
  const { id, note_text, line_number, quote, quote_start, quote_end, pet, color } = passage
  return {
    ...{ key: id, annotation_id: id, text: note_text, pet, color },
    ...{ quote, quote_start, quote_end },
    segment_id: turn?.id ?? '',
    line: turn?.line_number ?? line_number,
  }
}
