/*
 * Draws what an open theme holds: its links to others, codes, a note on overlap, passages, the
 * voices in them and the reasons given for changes. The theme comes in as a prop and goes down to
 * the parts, while the desk from useThemeDesk supplies the project and takes selections and edits.
 * The memo at the end is a component of its own, which stores what is typed through the road's
 * edit.
 */
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { Field } from '../../studio/Field'
import { useAnnotations } from '../../study/useStored'
import { Decisions, useIsAskedWhy } from '../decisions/Decisions'
import { Voices } from '../passages/Speaker'
import { themeVoices } from '../themePassages'
import { LinkedCodes } from './LinkedCodes'
import styles from './OpenTheme.module.css'
import { TensionNote } from './TensionNote'
import { useThemeDesk } from './ThemeDesk'
import { ThemePassages } from './ThemePassages'
import { ThemeRelations } from './ThemeRelations'

/** All that a theme is made of, under what it claims. */
export function OpenTheme({ theme }: { theme: ReflexiveTheme }) {
  const desk = useThemeDesk()
  // Until annotations have a value the list is empty, so the line of voices stays away instead of
  // the whole card waiting.
  const annotations = useAnnotations(desk.road.projectId).value ?? []
  const voices = themeVoices(theme, annotations)
  // Decides only the place of the one decisions element: at the top while a question about this
  // theme is open, otherwise below the voices. The two conditions are opposites, so it is never
  // drawn twice.
  const isAsked = useIsAskedWhy(theme.id)
  // A question stands where one looks after the change.
  const decisions = <Decisions theme={theme} />
  return (
    <>
      {isAsked && decisions}
      <ThemeRelations theme={theme} />
      <LinkedCodes theme={theme}>Add codes from the list, or drag them onto this card.</LinkedCodes>
      <TensionNote theme={theme} />
      <ThemePassages theme={theme} />
      {voices.length > 0 && (
        <p className={styles.voices}>
          <span className={text.small}>Voices</span>
          <Voices interviewIds={voices} size={22} />
        </p>
      )}
      {!isAsked && decisions}
      <div>
        <button
          type="button"
          className={buttons.button}
          onClick={() => {
            // Selecting comes first, so that the theme is in hand, and no code before it, by the
            // time the review stage is drawn.
            desk.select(theme.id)
            desk.go('review')
          }}
        >
          Review meaning and boundaries
        </button>
      </div>
      <WorkingMemo theme={theme} />
    </>
  )
}

interface WorkingMemoProps {
  theme: ReflexiveTheme
  placeholder?: string
  hint?: string
}

/**
 * The edit hands changeTheme the memo alone, worked out from the state that edit passes in, so a
 * name or status changed meanwhile isn't written over with what was drawn.
 */
export function WorkingMemo({ theme, placeholder, hint }: WorkingMemoProps) {
  const { road } = useThemeDesk()
  return (
    <Fold title="Working memo">
      <div className={fields.group}>
        <Field
          label="Theme memo"
          placeholder={placeholder}
          value={theme.memo}
          change={(memo) => road.edit((state) => changeTheme(state, theme.id, () => ({ memo })))}
        />
        {hint && <p className={fields.hint}>{hint}</p>}
      </div>
    </Fold>
  )
}
