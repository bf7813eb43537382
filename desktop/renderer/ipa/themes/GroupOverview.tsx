/*
 * Shows who contributes to a group theme, which personal themes are its members, and the written
 * notes on convergence and divergence. Each member row can unfold its passages, open the personal
 * theme, or leave the group, which is done by giving groupPet an empty group name. Which rows are
 * unfolded is kept on the desk and not in the row, while passages are looked up afresh from the
 * project's annotations.
 */
import { isStatement } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { countOf } from '../../../shared/plain/countOf'
import { toggled } from '../../../shared/plain/toggled'
import { extractsOfPet } from '../../coding/extractsWith'
import buttons from '../../frame/controls/buttons.module.css'
import { Facts } from '../../frame/controls/Facts'
import { Icon } from '../../frame/controls/Icon'
import { Section } from '../../frame/controls/Section'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useAnnotations } from '../../study/useStored'
import { whoSaysIn } from '../../study/whoSaysIn'
import { Dot } from '../library/Dot'
import { personColour } from '../personColour'
import { petOwner } from '../petOwner'
import { type StudioDesk, useDesk } from '../StudioDesk'
import styles from './Overview.module.css'
import { PetPassages } from './PetPassages'
import type { ThemeParts } from './ThemeCounts'
import { groupPet } from './themeEdits'
import { WrittenText } from './WrittenText'

/** Who and what comes together in a group theme, where it agrees and where it doesn't. */
export function GroupOverview({ desk, theme }: ThemeParts) {
  const { participants, passages, members } = theme
  const steady = useSteadyFocus<HTMLUListElement>()
  // Participants are known here by name only, but colours go by interview. The first passage
  // spoken by that name supplies the interview: if Ann speaks in passages of interviews 2 and 5,
  // in that order, she gets the colour of 2. Without a matching passage the id is empty.
  const interviewOf = (name: string) =>
    passages.find((passage) => whoSaysIn(desk.project.transcripts, passage) === name)
      ?.transcript_id ?? ''
  return (
    <>
      <Section title="Participants">
        {participants.length === 0 && (
          <p className={styles.none}>No participants contribute yet.</p>
        )}
        <ul className={styles.people}>
          {participants.map((name) => (
            <li key={name}>
              <Dot colour={personColour(desk, interviewOf(name))} />
              {name}
            </li>
          ))}
        </ul>
      </Section>
      <Section title="Personal Experiential Themes">
        {members.length === 0 && (
          <p className={styles.none}>
            None grouped yet: bring themes in on the Group Experiential Theme builder (Cross-case).
          </p>
        )}
        <ul {...steady} className={styles.members}>
          {members.map((pet) => (
            <Member key={pet.id} desk={desk} pet={pet} />
          ))}
        </ul>
      </Section>
      <WrittenText
        desk={desk}
        theme={theme}
        title="Convergence"
        field="convergence_notes"
        question="Where do the cases converge?"
        none="Where do the cases agree?"
      />
      <WrittenText
        desk={desk}
        theme={theme}
        title="Divergence"
        field="divergence_notes"
        question="Where do the cases diverge?"
        none="Where do they differ: and who is the exception?"
      />
    </>
  )
}

function Member({ desk, pet }: { desk: StudioDesk; pet: PersonalTheme }) {
  const { id, name, transcript_id } = pet
  // Passages are tied to a theme by its name, not its id, so the name given here must be the
  // stored one.
  const passages = extractsOfPet(useAnnotations(desk.project.id).value, name)
  // Kept on the desk by id, so a row stays unfolded when this page is left and opened again, for
  // as long as the desk keeps its state.
  const isOpen = useDesk(desk, ({ unfoldedPets }) => unfoldedPets.includes(id))
  const fold = isOpen ? 'Hide statements and quotations' : 'Show statements and quotations'
  // Statements are counted among the passages and not beside them: five passages of which two are
  // statements give the counts two and five, not two and three.
  const statements = countOf(passages.filter(isStatement).length, 'statement')
  // Reads the desk at the moment of the click instead of the list from the last drawing, so that
  // rows folded or unfolded since then keep their state.
  const toggle = () => desk.set({ unfoldedPets: toggled(desk.get().unfoldedPets, id) })
  return (
    <li>
      <div className={styles.member}>
        <button
          type="button"
          aria-expanded={isOpen}
          aria-label={`${fold}: ${name}`}
          title={fold}
          className={buttons.icon}
          onClick={toggle}
        >
          <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} />
        </button>
        <Dot colour={personColour(desk, transcript_id)} />
        <button
          type="button"
          className={styles.name}
          onClick={() => desk.select({ kind: 'pet', id: name })}
        >
          {name}
        </button>
        <span className={styles.facts}>
          <Facts
            of={[petOwner(desk, pet) || 'Not set', statements, countOf(passages.length, 'passage')]}
          />
        </span>
        <button
          type="button"
          aria-label={`Remove ${name} from the group`}
          title="Remove this theme from the group: the theme itself is kept"
          className={buttons.icon}
          onClick={() => void groupPet(desk, pet, '', `"${name}" removed from this group.`)}
        >
          ×
        </button>
      </div>
      {isOpen && <PetPassages desk={desk} passages={passages} none="No passages yet." />}
    </li>
  )
}
