import { useDeferredValue, useMemo, useSyncExternalStore } from 'react'
import { useNavigate } from 'react-router'
import { NOTE_FIELDS } from '../../../shared/coding/noteFields'
import { countStatements } from '../../../shared/ipa/countStatements'
import { countOf } from '../../../shared/plain/countOf'
import { editorAddress } from '../../transcript/editorAddress'
import { RowAction, RowActions } from '../../transcript/RowActions'
import { renameInterview } from '../renameInterview'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './TranscriptHeader.module.css'

interface InterviewSummaryProps {
  desk: StudioDesk
  open: OpenInterview
}

/** How much an interview holds, and the ways to rename and to correct it. */
export function InterviewSummary({ desk, open }: InterviewSummaryProps) {
  const { meta } = open
  const { turns, noted, statements } = useCounts(open)
  const navigate = useNavigate()
  const title = meta.title || 'Transcript'
  const about = [title, meta.participant || 'no pseudonym', turns]
  if (desk.showIpa) about.push(`${noted} noted`, countOf(statements, 'statement'))

  return (
    <span className={styles.summary}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the interview can be renamed among the others too. */}
      <span
        data-lean-away=""
        title={`${about.join(' · ')}. Double-click to rename.`}
        onDoubleClick={() => void renameInterview(desk, meta.id, meta.title ?? '')}
      >
        {turns}
        {desk.showIpa && statements > 0 && ` · ${countOf(statements, 'statement')}`}
      </span>
      <RowActions labelSide="left">
        <RowAction
          icon="transcript"
          label="Open in editor"
          onClick={() => navigate(editorAddress(desk.project.id, meta.id, 'read'))}
        />
      </RowActions>
    </span>
  )
}

function useCounts({ interview, words, annotations }: OpenInterview) {
  const latest = useSyncExternalStore(interview.subscribe, interview.getDocument)
  // What is typed is painted first.
  const settled = useDeferredValue(latest)
  return useMemo(() => {
    const segments = (settled ?? words).segments
    const isNoted = (turn: (typeof segments)[number]) =>
      Object.values(NOTE_FIELDS).some((field) => turn[field] !== '')
    return {
      turns: countOf(segments.length, 'turn'),
      noted: segments.filter(isNoted).length,
      statements: countStatements(annotations, interview.id, { segments }),
    }
  }, [settled, words, annotations, interview])
}
