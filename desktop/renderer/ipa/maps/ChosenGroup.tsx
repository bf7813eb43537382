/*
 * Shows one group theme in the detail panel. The personal themes that point to it are picked from
 * the map's content, their interviews are found from those, and voiceOf is asked for one statement
 * from each interview. Account adds the written notes, the subthemes and the way to editing.
 */
import type { GroupTheme } from '../../../shared/ipa/ipaThemes'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { voiceOf } from './MapContent'
import styles from './MapPanel.module.css'
import { MapVoice } from './MapVoice'
import type { PanelParts } from './PanelParts'
import { Person } from './Person'
import { PetRows } from './PetRows'

interface ChosenGroupProps extends PanelParts {
  get: GroupTheme
}

/** A group theme: how it is meant, who speaks in it, and the personal themes that it brings together. */
export function ChosenGroup({ get, ...parts }: ChosenGroupProps) {
  const { map, content } = parts
  // The link is the group theme's name, not its id: a personal theme belongs here exactly when its
  // get equals that name.
  const pets = content.pets.filter((pet) => pet.get === get.name)
  // This compares object references, so content.pets and the pets of each case must hold the same
  // objects. With equal copies no owner would be found.
  const owners = content.cases.filter((of) => of.pets.some((pet) => pets.includes(pet)))
  // An interview for which voiceOf finds nothing yields an empty array and drops out. Three
  // owners, one of them without a voice, give a participant count of 3 but two passages.
  const voices = owners.flatMap((of) => {
    const statement = voiceOf(of, get)
    return statement ? [{ of, statement }] : []
  })
  return (
    <>
      <p className={styles.kind}>Group Experiential Theme (GET)</p>
      <h2>{get.name}</h2>
      <p>
        {countOf(owners.length, 'participant')} · {countOf(pets.length, 'personal theme')}
      </p>
      <Account {...parts} get={get} />
      {voices.length > 0 && (
        <>
          <h3>In their words</h3>
          <ul aria-label="One passage from each participant" className={styles.voices}>
            {voices.map(({ of, statement }) => (
              <li key={of.id} className={styles.voice}>
                <Person desk={map.desk} of={of} isStill />
                <MapVoice
                  {...parts}
                  of={of}
                  statement={statement}
                  heading={`${of.participant} · ${statement.pet}`}
                />
              </li>
            ))}
          </ul>
        </>
      )}
      <h3>Contributing personal themes</h3>
      <PetRows map={map} content={content} pets={pets} />
    </>
  )
}

/**
 * The edit button hands over the theme by name, the same value by which personal themes point to
 * it.
 */
function Account({ map, get }: ChosenGroupProps) {
  // Notes without text are filtered out, so a group theme with only a memo gets one section. The
  // three titles differ and can serve as keys.
  const texts = [
    ['Convergence', get.convergence_notes],
    ['Divergence', get.divergence_notes],
    ['Memo', get.memo],
  ].filter(([, text]) => text)
  return (
    <Fold title="Convergence, divergence and memo">
      {texts.map(([title, text]) => (
        <section key={title}>
          <h3>{title}</h3>
          <p className={styles.written}>{text}</p>
        </section>
      ))}
      {get.subthemes?.map(({ id, name, divergent }) => (
        <p key={id}>
          {name}
          {divergent && ' · divergent strand'}
        </p>
      ))}
      <button
        type="button"
        className={buttons.button}
        onClick={() => map.desk.openFromMap('get', get.name)}
      >
        Edit group theme details
      </button>
    </Fold>
  )
}
