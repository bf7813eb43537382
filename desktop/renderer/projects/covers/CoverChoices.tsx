/*
 * Lets a user pick a cloth and a print and type a label, with a large preview above. The state and
 * the saving live in useCoverChoice; this component splits the shown cover into its two parts,
 * marks the matching swatches and puts a new cover id together on a press. The preview takes the
 * label as it is typed, while saving waits for Enter or for the field to lose focus.
 */
import { useId } from 'react'
import { PROJECT_COVER_LABEL_MAX } from '../../../shared/plain/shortLabels'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import fields from '../../frame/controls/fields.module.css'
import { useTimeOfDay } from '../../frame/timeOfDay'
import styles from './CoverChoices.module.css'
import { CoverPicture } from './CoverPicture'
import { CLOTHS } from './cloths'
import { coverId, coverParts } from './coverParts'
import { ProjectCover } from './ProjectCover'
import { PRINTS } from './prints'
import { type CoverChoice, useCoverChoice } from './useCoverChoice'

/**
 * The fields taken from CoverChoice go on to useCoverChoice untouched; the two added here only
 * reach the preview.
 */
export interface CoverChoicesProps extends CoverChoice {
  /** For a study with a date. */
  ribbon: boolean
  /**
   * Left out, the preview is drawn without page edges.
   */
  interviews?: number
}

/** Where a researcher makes a study's cover their own. */
export function CoverChoices({ ribbon, interviews, ...study }: CoverChoicesProps) {
  // Enter saves a label and leaving the field calls saveLabel again, so the hook has to pass over
  // a label that hasn't changed since.
  const { shown, typed, type, saveLabel, error, choose, shuffle, reset } = useCoverChoice(study)
  // A press changes one part and keeps the other: with Sage and Gingham shown, pressing Plum
  // chooses “plum/gingham”.
  const { cloth, print } = coverParts(shown)
  // One time of day for all the print swatches, so that they are drawn in the same light.
  const phase = useTimeOfDay()
  // Ties the label and the hint to the input, and stays unique with several pickers on a page.
  // Inside the two swatch lists, id means the cloth's or the print's own.
  const id = useId()

  return (
    <div className={styles.choices}>
      <ProjectCover
        projectId={study.projectId}
        coverId={shown}
        label={typed}
        ribbon={ribbon}
        interviews={interviews}
        size="picker"
      />
      <div className={fields.group}>
        <label htmlFor={id} className={fields.label}>
          Label
        </label>
        <input
          id={id}
          className={fields.field}
          maxLength={PROJECT_COVER_LABEL_MAX}
          placeholder="A word or two, if one has come"
          aria-describedby={`${id}-hint`}
          autoComplete="off"
          value={typed}
          onChange={(event) => type(event.target.value)}
          onBlur={saveLabel}
          onKeyDown={(event) => event.key === 'Enter' && saveLabel()}
        />
        <p id={`${id}-hint`} className={fields.hint}>
          Your own name for this study, not its title.
        </p>
      </div>
      <fieldset>
        <legend className={styles.legend}>
          Cloth <span>{cloth.name}</span>
        </legend>
        <div className={styles.cloths}>
          {CLOTHS.map(({ id, name, ground, deep }) => (
            <button
              key={id}
              type="button"
              className={styles.swatch}
              aria-label={name}
              title={name}
              aria-pressed={id === cloth.id}
              style={{ background: `linear-gradient(to right, ${deep} 4px, ${ground} 4px)` }}
              onClick={() => choose(coverId(id, print.id))}
            />
          ))}
        </div>
      </fieldset>
      <fieldset>
        <legend className={styles.legend}>
          Print <span>{print.name}</span>
        </legend>
        <div className={styles.prints}>
          {PRINTS.map(({ id, name }) => (
            <button
              key={id}
              type="button"
              className={styles.swatch}
              aria-label={name}
              title={name}
              aria-pressed={id === print.id}
              onClick={() => choose(coverId(cloth.id, id))}
            >
              <CoverPicture coverId={coverId(cloth.id, id)} phase={phase} width={48} />
            </button>
          ))}
        </div>
      </fieldset>
      <Failure error={error} />
      <div className={styles.actions}>
        <button type="button" className={buttons.button} onClick={shuffle}>
          Shuffle
        </button>
        <button type="button" className={buttons.quiet} onClick={reset}>
          Reset to default
        </button>
        <p className={fields.hint}>Saved as you choose.</p>
      </div>
    </div>
  )
}
