/*
 * Shows the detail of a traced turn: its statements, source, notes, themes and passages.
 * Statements and notes are drawn from the turn by the same helpers that the map cards use, so both
 * views agree. A passage link calls trace with a deeper place, which makes TracedDetails show that
 * passage instead of this turn.
 */
import { NOTE_KIND_LABEL } from '../../../../shared/coding/noteKinds'
import { clipWords } from '../../../../shared/plain/clipWords'
import { whoSaysIn } from '../../../study/whoSaysIn'
import { Detail, DetailLink } from '../../library/Details'
import { type Branch, type EvidenceTurn, notesOfTurn, statementsOfTurn } from './evidence'
import type { PlaceProps } from './PetDetails'
import type { ThemeEvidence } from './useEvidence'

interface TurnDetailsProps extends PlaceProps {
  branch: Branch
  turn: EvidenceTurn
  trace: ThemeEvidence['trace']
}

export function TurnDetails({ desk, group, branch, turn, trace }: TurnDetailsProps) {
  // The transcript's title and the time appear only while noted is set; otherwise the source reads
  // "transcript" with the line alone.
  const { key, line, transcriptId, passages, noted } = turn
  // Both are copied from the first passage, which the tuple type of passages guarantees, and not
  // from the noted segment.
  const [{ transcript_title, timestamp }] = passages
  // May hold a statement that belongs to no passage, so this list can be longer than the passages
  // below.
  const statements = statementsOfTurn(turn)
  const notes = notesOfTurn(turn)
  return (
    <>
      <h2 title={`Source passage ${line}`}>Source passage</h2>
      {statements.length > 0 && (
        <Detail title="Experiential statements">
          {statements.map(({ id, text }) => (
            <p key={id}>{text}</p>
          ))}
        </Detail>
      )}
      <Detail title="Source">
        <p>
          {(noted && transcript_title) || 'transcript'} · turn {line}
          {noted && timestamp && ` [${timestamp}]`}
        </p>
        <p>Participant: {whoSaysIn(desk.project.transcripts, passages[0])}</p>
        <DetailLink name="Read in context" open={() => desk.openTranscriptAt(transcriptId, line)} />
      </Detail>
      {notes.length > 0 && (
        <Detail title="Exploratory notes">
          {notes.map(({ kind, text }) => (
            <p key={kind}>
              <b>{NOTE_KIND_LABEL[kind]}:</b> {text}
            </p>
          ))}
        </Detail>
      )}
      <Detail title="Linked to">
        <p>Personal theme: {branch.petName}</p>
        <p>Group theme: {group}</p>
      </Detail>
      <Detail title="Passages on this turn">
        {passages.map(({ id, quote }) => (
          <DetailLink
            key={id}
            name={`Turn ${line} · “${clipWords(quote, 44)}”`}
            open={() => trace({ petName: branch.petName, turnKey: key, passageId: id })}
          />
        ))}
      </Detail>
    </>
  )
}
