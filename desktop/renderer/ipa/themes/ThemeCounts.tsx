/*
 * Sums up in one line what a theme rests on. A group theme gives plain text with its participants
 * and personal themes; a personal theme starts with its owner and ends with its group.
 */
import { isStatement } from '../../../shared/ipa/caseStatements'
import { countOf } from '../../../shared/plain/countOf'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { recordIn } from '../../study/recordIn'
import { Dot } from '../library/Dot'
import { personColour } from '../personColour'
import { petOwner } from '../petOwner'
import type { StudioDesk } from '../StudioDesk'
import type { OpenTheme } from './openTheme'

export interface ThemeParts {
  desk: StudioDesk
  theme: OpenTheme
}

/** How much stands behind a theme, and whose it is. */
export function ThemeCounts({ desk, theme }: ThemeParts) {
  const { kind, pet, passages, participants, petNames } = theme
  // Statements are a part of the passages counted below, so the two numbers must not be added up.
  const statements = countOf(passages.filter(isStatement).length, 'Experiential Statement')
  const supporting = countOf(passages.length, 'supporting passage')
  if (kind === 'get') {
    const people = countOf(participants.length, 'participant')
    const themes = countOf(petNames.length, 'Personal Experiential Theme')
    return [people, themes, statements, supporting].join(' · ')
  }
  const group = pet?.get
    ? `linked to Group Experiential Theme: ${pet.get}`
    : 'not grouped into a Group Experiential Theme yet'
  return (
    <>
      <Owner desk={desk} theme={theme} />
      {[statements, supporting, group].join(' · ')}
    </>
  )
}

/** Whose personal theme it is, as far as anybody knows. */
function Owner({ desk, theme: { pet, passages } }: ThemeParts) {
  // An empty transcript_id counts as missing, hence || and not ??. The first passage then stands
  // in for it.
  const caseId = pet?.transcript_id || (passages[0]?.transcript_id ?? '')
  const interview = recordIn(desk.project.transcripts, caseId)
  // The interview decides if it is found in the project. Otherwise petOwner is asked, and without
  // an answer the line starts with the counts.
  const owner = interview ? whoseInterview(interview) : pet && petOwner(desk, pet)
  if (!owner) return null
  return (
    <>
      <Dot colour={personColour(desk, caseId)} />
      {owner}
      {' · '}
    </>
  )
}
