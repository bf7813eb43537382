/*
 * Shows one side of a comparison: an interview's personal themes, each with the statements behind
 * it, and below them the statements that belong to none of these themes. The transcript comes in
 * from outside and may still be on its way; until then both lists stay empty and a waiting line is
 * shown. Ticked and open themes are held by the caller and changed through `tick` and `toggle`. A
 * click on a statement opens its source in a dialog, and a failure there is reported through
 * `fail`.
 */
import { useMemo, useRef } from 'react'
import { type CaseStatement, caseStatements } from '../../../../shared/ipa/caseStatements'
import { countOf } from '../../../../shared/plain/countOf'
import { whoseInterview } from '../../../../shared/speakers/whoseInterview'
import type { TranscriptDocument } from '../../../../shared/transcript/transcriptDocument'
import { ParticipantAvatar } from '../../../avatars/ParticipantAvatar'
import { extractsIn } from '../../../coding/extractsWith'
import { useSourceDialog } from '../../../coding/useSourceDialog'
import buttons from '../../../frame/controls/buttons.module.css'
import { EmptyState } from '../../../frame/controls/EmptyState'
import { LazyFold } from '../../../frame/controls/LazyFold'
import text from '../../../frame/controls/text.module.css'
import { friendlyError } from '../../../frame/errorWords'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { InterviewSwitcher } from '../../../studio/InterviewSwitcher'
import { recordIn } from '../../../study/recordIn'
import { useAnnotations } from '../../../study/useStored'
import type { StudioDesk } from '../../StudioDesk'
import type { CrossCaseEvidence } from '../evidence/crossCaseEvidence'
import { crossCaseKey } from '../useCrossCaseView'
import { useKeptScroll } from '../useKeptScroll'
import styles from './CaseComparison.module.css'
import { ComparedPet } from './ComparedPet'

interface CaseColumnProps {
  desk: StudioDesk
  model: CrossCaseEvidence
  place: 'First' | 'Second'
  /** The interview, and that of the other column. */
  caseId: string
  /**
   * Left out of this column's switcher, so that the same interview cannot be picked there for both
   * sides.
   */
  other: string
  /** What was said in it, once it has been read. */
  text: TranscriptDocument | undefined
  /**
   * Tells a transcript that could not be read from one that is still loading, as `text` is
   * undefined in both cases.
   */
  hasFailed: boolean
  choose: (transcriptId: string) => void
  /** Ids of personal themes. */
  ticked: readonly string[]
  tick: (petId: string) => void
  open: readonly string[]
  toggle: (petId: string) => void
  /**
   * Takes the sentence to show; an empty one clears what was shown before.
   */
  fail: (sentence: string) => void
}

/** The personal themes of one interview, with the statements behind them. */
export function CaseColumn(props: CaseColumnProps) {
  // `text` is renamed because the imported style module has that name and is needed in the markup
  // below.
  const { desk, model, place, caseId, text: doc, hasFailed } = props
  const { ticked, tick, open, toggle } = props
  const { project } = desk
  const passages = extractsIn(useAnnotations(project.id).value, caseId)
  // Statements are worked out from the transcript and the stored passages together, so there are
  // none before the transcript is there.
  const statements = useMemo(() => (doc ? caseStatements(doc, passages) : []), [doc, passages])
  // The model may know the themes earlier, but they wait for the transcript. Otherwise they would
  // first appear without any statements behind them.
  const pets = useMemo(
    () => (doc ? model.pets.filter((pet) => pet.caseId === caseId) : []),
    [doc, model, caseId],
  )
  const list = useRef<HTMLElement>(null)
  // Kept for each interview rather than for each column, so an interview has its own scroll
  // position whichever side it is on.
  const scrollKey = crossCaseKey(project.id, `compare-scroll:${caseId}`)
  // The last argument holds the scrolling back until the transcript is there; before that, the
  // list has no rows to scroll through.
  useKeptScroll(scrollKey, () => list.current, doc !== undefined)
  const { show, dialog } = useSourceDialog(project, (...at) => desk.openTranscriptAt(...at))
  function showSource(statement: CaseStatement) {
    // Clears the message of an earlier failure before the next attempt, so it does not outlast a
    // source that opens well.
    props.fail('')
    show({ transcriptId: caseId, find: () => statement }).catch((failure) =>
      props.fail(friendlyError(failure)),
    )
  }
  const inReach = useRowsInReach(pets, 40)
  // Statements point to their theme by name, not by id. The names come from all `pets` and not
  // from the rows in reach, or the statements of themes further down would be listed as loose.
  // With the themes "Loss" and "Hope", a statement under "Fear" is loose and one under "Hope" is
  // not.
  const names = new Set(pets.map(({ theme }) => theme.name))
  const loose = statements.filter(({ pet }) => !names.has(pet))
  // An interview that the project does not have is never waited for, and a failed reading ends the
  // waiting.
  const isWaiting = recordIn(project.transcripts, caseId) && !doc && !hasFailed
  return (
    <section aria-label={`${place} case`} className={styles.column}>
      <ColumnHead {...props} />
      <p className={text.small}>
        {countOf(pets.length, 'personal theme')} · {countOf(statements.length, 'statement')}
      </p>
      <section
        ref={list}
        aria-label={`Personal themes of the ${place.toLowerCase()} case`}
        data-material-scroll=""
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls by keyboard.
        tabIndex={0}
        className={styles.list}
      >
        {isWaiting && <p className={text.waiting}>Opening case…</p>}
        {doc && pets.length === 0 && (
          <EmptyState
            title="No personal themes yet."
            action={
              <button
                type="button"
                className={buttons.button}
                onClick={() => desk.openTranscriptAt(caseId, doc.segments[0]?.line_number ?? 1)}
              >
                Analyse this interview
              </button>
            }
          >
            Begin with this interview’s experiential statements.
          </EmptyState>
        )}
        <ul>
          {inReach.rows.map(({ theme }) => (
            <ComparedPet
              key={theme.id}
              desk={desk}
              pet={theme}
              caseLabel={model.caseLabel(caseId)}
              statements={statements}
              isTicked={ticked.includes(theme.id)}
              tick={() => tick(theme.id)}
              isOpen={open.includes(theme.id)}
              toggle={() => toggle(theme.id)}
              showSource={showSource}
            />
          ))}
        </ul>
        {inReach.end}
        {loose.length > 0 && (
          <LazyFold title="Statements outside a personal theme">
            {() => (
              <ul className={styles.loose}>
                {loose.map((statement) => (
                  <li key={statement.key}>
                    <button
                      type="button"
                      className={styles.statement}
                      onClick={() => showSource(statement)}
                    >
                      {statement.text}
                    </button>
                  </li>
                ))}
              </ul>
            )}
          </LazyFold>
        )}
      </section>
      {dialog}
    </section>
  )
}

/** Whose interview it is, with the way to the others. */
function ColumnHead({ desk, place, caseId, other, choose }: CaseColumnProps) {
  const { transcripts } = desk.project
  // May find nothing, in which case the avatar is left out but the switcher stays, so another
  // interview can still be chosen.
  const interview = recordIn(transcripts, caseId)
  return (
    <header className={styles.head}>
      <span className={text.small}>{place} case</span>
      {interview && (
        <ParticipantAvatar
          name={whoseInterview(interview)}
          color={interview.color}
          avatarId={interview.avatar_id}
          size={24}
        />
      )}
      <InterviewSwitcher
        label={`${place} case interview`}
        transcripts={transcripts}
        value={caseId}
        exclude={[other]}
        mark={false}
        onChange={choose}
      />
    </header>
  )
}
