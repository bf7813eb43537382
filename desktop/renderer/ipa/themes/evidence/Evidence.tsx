/*
 * Lists what supports a theme, for personal themes ("pet") and group themes ("get") alike:
 * experiential statements, notes on linked turns and quotations. Statements and quotations are
 * taken from the theme's own passages, whereas the turn notes and the map come from the evidence
 * object, whose error is shown on top. A group theme also gets the evidence map, and its
 * statements are split by the personal theme they came through. Statements and turn notes leave
 * out their whole section when there is nothing to list.
 */
import type { Annotation } from '../../../../shared/coding/annotations'
import { NOTE_KIND_LABEL } from '../../../../shared/coding/noteKinds'
import { Failure } from '../../../frame/controls/Failure'
import { Section } from '../../../frame/controls/Section'
import { whoSaysIn } from '../../../study/whoSaysIn'
import { Dot } from '../../library/Dot'
import { QuoteCards } from '../../library/QuoteCards'
import { personColour } from '../../personColour'
import type { StudioDesk } from '../../StudioDesk'
import type { ThemeParts } from '../ThemeCounts'
import styles from './Evidence.module.css'
import { EvidenceMap } from './EvidenceMap'
import { notesOfTurn } from './evidence'
import type { ThemeEvidence } from './useEvidence'

interface EvidenceProps extends ThemeParts {
  evidence: ThemeEvidence
}

/** All that a theme rests on. */
export function Evidence({ desk, theme, evidence }: EvidenceProps) {
  const { kind, passages } = theme
  return (
    <>
      <Failure error={evidence.error} />
      {kind === 'get' && <EvidenceMap desk={desk} theme={theme} evidence={evidence} />}
      <Statements desk={desk} theme={theme} />
      <TurnNotes theme={theme} evidence={evidence} />
      <Section title="Supporting quotations">
        <QuoteCards
          desk={desk}
          passages={passages}
          none={`Highlight a passage in a transcript and link it here: quotations linked to ${
            kind === 'get'
              ? "this theme's Personal Experiential Themes collect here automatically."
              : 'this theme collect here.'
          }`}
        />
      </Section>
    </>
  )
}

/**
 * A personal theme gets one flat list. A group theme gets a list for each name in petNames, in
 * that order, followed by the statements linked to it without a personal theme.
 */
function Statements({ desk, theme: { kind, petNames, passages } }: ThemeParts) {
  const statements = passages.filter(({ note_kind }) => note_kind === 'experiential')
  if (statements.length === 0) return null
  // Statements with no personal theme match no name in petNames, so a group theme would lose them
  // without this list of their own.
  const direct = statements.filter(({ pet }) => !pet)
  return (
    <Section title="Experiential Statements">
      {kind === 'pet' ? (
        <StatementList statements={statements} />
      ) : (
        petNames.map((name) => (
          <StatementsFrom
            key={name}
            desk={desk}
            name={name}
            statements={statements.filter(({ pet }) => pet === name)}
          />
        ))
      )}
      {kind === 'get' && direct.length > 0 && (
        <>
          <h3 className={styles.from}>Linked directly to this Group Experiential Theme</h3>
          <StatementList statements={direct} />
        </>
      )}
    </Section>
  )
}

interface StatementListProps {
  statements: readonly Annotation[]
}

const StatementList = ({ statements }: StatementListProps) =>
  statements.map(({ id, note_text }) => (
    <p key={id} className={styles.statement}>
      : {note_text}
    </p>
  ))

/**
 * Heads the statements of one personal theme with the participant they came from. The colour and
 * the participant are read from the first statement, which takes for granted that all statements
 * of a personal theme belong to the same transcript.
 */
function StatementsFrom({
  desk,
  name,
  statements,
}: StatementListProps & { desk: StudioDesk; name: string }) {
  const [first] = statements
  // A personal theme may feed the group theme without any experiential statement, and then its
  // heading is left out too.
  if (!first) return null
  return (
    <>
      <h3 className={styles.from}>
        <Dot colour={personColour(desk, first.transcript_id)} />
        From {name}, {whoSaysIn(desk.project.transcripts, first)}
      </h3>
      <StatementList statements={statements} />
    </>
  )
}

/** What was written on the turns themselves. */
function TurnNotes({ theme: { kind }, evidence }: Omit<EvidenceProps, 'desk'>) {
  // Flattens branches into turns but keeps the theme's name with each. One turn can be linked
  // through two personal themes and is then listed twice, which is why the name is also part of
  // the list key.
  const written = evidence.branches.flatMap(({ petName, turns }) =>
    turns.flatMap((turn) => {
      const notes = notesOfTurn(turn)
      // Either kind of writing is enough: a turn with a kept text and no notes stays, and so does
      // one with notes alone. A turn with neither is dropped. The source line below reads the
      // first passage of the turn, so every turn must have at least one.
      return turn.kept || notes.length > 0 ? [{ petName, turn, notes }] : []
    }),
  )
  if (written.length === 0) return null
  return (
    <Section
      title="Notes & statements on linked turns"
      hint={`The analytic work travels with the ${kind === 'pet' ? 'PET' : 'GET'}: this is what you wrote on each turn linked to it.`}
    >
      <ul className={styles.turns}>
        {written.map(({ petName, turn: { key, line, passages, kept }, notes }) => (
          <li key={`${petName} ${key}`}>
            <p className={styles.source}>
              {kind === 'get' && <span>{petName}</span>}
              {[passages[0].transcript_title || 'transcript', `turn ${line}`].join(' · ')}
              {passages[0].timestamp && ` · [${passages[0].timestamp}]`}
            </p>
            {kept && <p className={styles.own}>{kept}</p>}
            {notes.map(({ kind, text }) => (
              <p key={kind}>
                <b>{NOTE_KIND_LABEL[kind]}:</b> {text}
              </p>
            ))}
          </li>
        ))}
      </ul>
    </Section>
  )
}
