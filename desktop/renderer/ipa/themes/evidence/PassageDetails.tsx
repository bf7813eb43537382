/*
 * Shows everything known about one passage: its words and source, marks, note, memo and the themes
 * it is linked to. The links lead on from there, to editing the memo, to the turn in its
 * transcript or to the page of the quotation. The turn number is settled once at the top, so the
 * headline, the source line and the jump into the transcript name the same turn.
 */
import type { Annotation } from '../../../../shared/coding/annotations'
import { isStatement } from '../../../../shared/ipa/caseStatements'
import { languageOf } from '../../../study/languageOf'
import { useHeardAt } from '../../../study/useHeardAt'
import { whoSaysIn } from '../../../study/whoSaysIn'
import { Detail, DetailLink, DetailText } from '../../library/Details'
import { flagsOf } from '../../library/flagsOf'
import { Marks } from '../../library/QuoteCards'
import { writePassageMemo } from '../themeEdits'
import type { PlaceProps } from './PetDetails'

interface PassageDetailsProps extends PlaceProps {
  passage: Annotation
  /** Where its turn stands now, if that is known. */
  line?: number
}

export function PassageDetails({ desk, group, passage, line: now }: PassageDetailsProps) {
  const { id, transcript_id, transcript_title, speaker, note_text, memo, pet } = passage
  // The present position wins over the one stored with the passage: with 14 given and 12 stored,
  // turn 14 is shown and opened. The stored number serves when no present one is known.
  const line = now ?? passage.line_number
  // The first entry is false for a passage that isn't in the quote bank. Such entries are taken
  // out before counting, or the section for marks would appear with nothing in it.
  const marks = [passage.in_quote_bank && 'Saved quotation', ...flagsOf(passage)].filter(
    (mark) => mark !== false,
  )
  // The hook gives back a function, which is then called with the passage to get its time.
  const heard = useHeardAt(desk.project.id)(passage)
  // The brackets are added here, so that an empty time leaves no empty pair in the source line.
  const time = heard && ` [${heard}]`
  return (
    <>
      <h2>Passage · turn {line}</h2>
      <Detail>
        <blockquote lang={languageOf(passage)}>“{passage.quote}”</blockquote>
        <p>
          {[`${transcript_title || 'transcript'} · turn ${line}${time}`, speaker]
            .filter(Boolean)
            .join(' · ')}
        </p>
        <p>Participant: {whoSaysIn(desk.project.transcripts, passage)}</p>
      </Detail>
      {marks.length > 0 && (
        <Detail title="Marks">
          <Marks marks={marks} />
        </Detail>
      )}
      <DetailText
        title={isStatement(passage) ? 'Experiential statement' : 'Note'}
        text={note_text}
      />
      <DetailText title="Passage memo" text={memo} none="No memo yet.">
        <DetailLink name="Edit memo" open={() => void writePassageMemo(desk, passage)} />
      </DetailText>
      <Detail title="Linked to">
        <p>Personal theme: {pet || 'Not set'}</p>
        <p>Group theme: {group}</p>
      </Detail>
      <Detail>
        <DetailLink
          name="Read in context"
          open={() => desk.openTranscriptAt(transcript_id, line, id)}
        />
        <DetailLink name="Open quotation page" open={() => desk.select({ kind: 'quote', id })} />
      </Detail>
    </>
  )
}
