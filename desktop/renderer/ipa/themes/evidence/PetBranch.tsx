/*
 * Draws one branch of the evidence map as nested places: a personal theme, its turns, and on an
 * opened turn the written notes and the passages. What is open and what is traced lives in the
 * ThemeEvidence that is handed in, so nothing here keeps state. An opener toggles a key in
 * evidence.open, while a press on a card sets the traced place, from which the cards work out
 * again whether they step back. Cross-reference marks need findOthers; without it the same cards
 * are drawn unmarked.
 */
import type { Annotation } from '../../../../shared/coding/annotations'
import { NOTE_KIND_KEY } from '../../../../shared/coding/noteKinds'
import { clipWords } from '../../../../shared/plain/clipWords'
import { countOf } from '../../../../shared/plain/countOf'
import { whoSaysIn } from '../../../study/whoSaysIn'
import { Dot } from '../../library/Dot'
import { personColour } from '../../personColour'
import { petOwner } from '../../petOwner'
import type { StudioDesk } from '../../StudioDesk'
import {
  type Branch,
  type EvidenceTurn,
  notesOfTurn,
  type otherThemes,
  statementsOfTurn,
} from './evidence'
import { MapCard, MapPlace } from './MapCard'
import { isSamePlace, stepsBack, type Traced } from './traced'
import type { ThemeEvidence } from './useEvidence'

interface PetBranchProps {
  desk: StudioDesk
  branch: Branch
  /**
   * Reaches the theme's own MapPlace alone: TurnPlace receives it with the spread props but
   * doesn't read it.
   */
  skipsColumn?: boolean
  evidence: ThemeEvidence
  /** While cross-references show. */
  findOthers?: ReturnType<typeof otherThemes>
}

/** What follows for a card from what is traced. */
const tracing = ({ traced, trace }: ThemeEvidence, place: Traced, leadsTo = place) => ({
  stepsBack: stepsBack(place, traced),
  isTraced: isSamePlace(place, traced),
  // A press traces the card's own place unless leadsTo differs. The notes card uses that: it is
  // compared as passageId "notes", yet a press traces its whole turn.
  onPress: () => trace(leadsTo),
})

/** A personal theme on the map and, once it is opened, the turns that it rests on. */
export function PetBranch(props: PetBranchProps) {
  const { desk, branch, skipsColumn, evidence } = props
  const { petName, pet, turns } = branch
  // One list serves both levels: a bare petName opens a theme, and TurnPlace looks up a longer key
  // in the same list.
  const isOpen = evidence.open.includes(petName)
  // Statements can outnumber passages, since one that only the turn keeps counts here too. A turn
  // with one linked statement and one kept gives 2 statements but 1 passage.
  const statements = turns.flatMap(statementsOfTurn).length
  const passages = turns.flatMap((turn) => turn.passages).length
  // A theme without a record, or whose record names no transcript, takes its colour from its first
  // turn. Turns come sorted by transcript and line, so that choice is stable.
  const caseId = pet?.transcript_id || (turns[0]?.transcriptId ?? '')
  const behind =
    statements > 0 ? countOf(statements, 'statement') : countOf(turns.length, 'linked turn')
  // The turns are checked beside isOpen because evidence.open can still hold the name of a theme
  // that has lost its last turn.
  return (
    <MapPlace
      skipsColumn={skipsColumn}
      card={
        <MapCard
          kind="pet"
          kicker="Personal Experiential Theme"
          edge={personColour(desk, caseId)}
          meta={[
            (pet && petOwner(desk, pet)) || 'no participant',
            countOf(statements, 'statement'),
            countOf(passages, 'passage'),
            turns.length === 0 && 'no linked evidence yet',
          ]}
          {...tracing(evidence, { petName })}
          opener={
            turns.length > 0
              ? { name: behind, isOpen, toggle: () => evidence.toggle(petName) }
              : undefined
          }
        >
          {pet?.color && <Dot colour={pet.color} />}
          {petName}
        </MapCard>
      }
    >
      {isOpen &&
        turns.length > 0 &&
        turns.map((turn) => <TurnPlace key={turn.key} {...props} turn={turn} />)}
    </MapPlace>
  )
}

function TurnPlace({
  desk,
  branch,
  evidence,
  findOthers,
  turn,
}: PetBranchProps & { turn: EvidenceTurn }) {
  const { petName } = branch
  const { key: turnKey, line, passages, noted } = turn
  // A turn has the same key under each theme that it serves, so the theme's name is put in front.
  // Turn "ann:7" opens as "Tea|ann:7" under Tea and stays closed under Sea.
  const openKey = `${petName}|${turnKey}`
  const isOpen = evidence.open.includes(openKey)
  const statements = statementsOfTurn(turn)
  // Empty while the turn has no noted segment, which drops both the "notes" in the opener's name
  // and the notes card.
  const notes = notesOfTurn(turn)
  const others = findOthers?.(petName, turn) ?? []
  // The first passage stands for the turn when the speaker and time are shown. The tuple type of
  // passages promises that there is one.
  const [passage] = passages
  const { timestamp } = passage
  return (
    <MapPlace
      card={
        <MapCard
          kind="turn"
          kicker="Experiential statements"
          title={others.length > 0 ? `This statement also serves: ${others.join(', ')}` : undefined}
          mark={others.length > 0 ? 'crossing' : undefined}
          meta={[
            whoSaysIn(desk.project.transcripts, passage),
            `turn ${line}${noted && timestamp ? ` [${timestamp}]` : ''}`,
            others.length > 0 && `also in: ${others.join(', ')}`,
          ]}
          {...tracing(evidence, { petName, turnKey })}
          opener={{
            name: `${countOf(passages.length, 'passage')}${notes.length > 0 ? ' · notes' : ''}`,
            isOpen,
            toggle: () => evidence.toggle(openKey),
          }}
        >
          {statements.length > 0
            ? statements.map(({ id, text }) => <span key={id}>{text}</span>)
            : 'No statement yet'}
        </MapCard>
      }
    >
      {isOpen && (
        <>
          {notes.length > 0 && (
            <MapPlace
              card={
                <MapCard
                  kind="notes"
                  title="Exploratory notes on this turn: click to see the turn's detail"
                  {...tracing(
                    evidence,
                    { petName, turnKey, passageId: 'notes' },
                    { petName, turnKey },
                  )}
                >
                  {notes.map(({ kind, text }) => (
                    <span key={kind}>
                      <b>{NOTE_KIND_KEY[kind]}:</b> {clipWords(text, 64)}
                    </span>
                  ))}
                </MapCard>
              }
            />
          )}
          {passages.map((passage) => (
            <MapPlace
              key={passage.id}
              card={
                <MapCard
                  kind="passage"
                  {...(findOthers && crossingOf(passage))}
                  meta={[
                    `Turn ${line}`,
                    passage.in_quote_bank && 'saved quotation',
                    passage.flags.strong_quote && 'strong',
                    passage.flags.negative_case && 'divergent',
                  ]}
                  {...tracing(evidence, { petName, turnKey, passageId: passage.id })}
                >
                  “{clipWords(passage.quote, 88)}”
                </MapCard>
              }
            />
          ))}
        </>
      )}
    </MapPlace>
  )
}

/** How a passage stands against the pattern. */
function crossingOf({ flags }: Annotation) {
  const { negative_case, uncertainty, needs_checking } = flags
  const isUncertain = uncertainty || needs_checking
  // The two flags rank differently in title and mark. A passage that is both negative and
  // uncertain gets the divergent title but the "uncertain" mark; its meta line still says
  // "divergent".
  const title = negative_case
    ? 'Divergent / negative case: it resists the pattern'
    : isUncertain
      ? 'Marked uncertain or needing review'
      : undefined
  // The const assertion keeps the marks as literal types instead of widening them to string.
  return {
    title,
    mark: isUncertain ? 'uncertain' : negative_case ? 'divergent' : undefined,
  } as const
}
