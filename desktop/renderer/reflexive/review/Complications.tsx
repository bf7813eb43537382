import type { Annotation } from '../../../shared/coding/annotations'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { languageOf } from '../../study/languageOf'
import { useAnnotations } from '../../study/useStored'
import { Speaker } from '../passages/Speaker'
import { themePassages } from '../themePassages'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './Complications.module.css'

interface ComplicationsProps {
  theme: ReflexiveTheme
  onShow: (extract: Annotation) => void
}

/** The passages that strain a theme, before those of which one can't tell yet. */
export function Complications({ theme, onShow }: ComplicationsProps) {
  const { projectId } = useThemeDesk().road
  const passages = themePassages(theme, useAnnotations(projectId).value ?? [])
  const complicating = [
    ...passages.filter(({ flags }) => flags.negative_case),
    ...passages.filter(({ flags }) => flags.uncertainty && !flags.negative_case),
  ]
  const { rows, end } = useRowsInReach(complicating)
  return (
    <div data-complications="" className={styles.list}>
      {rows.map((extract) => (
        <div
          key={extract.id}
          data-complicates={extract.flags.negative_case || undefined}
          className={styles.passage}
        >
          <Speaker extract={extract} />
          <span className={text.small}>
            {extract.flags.negative_case ? 'Complicates' : 'Unsure'}
          </span>
          <button type="button" className={buttons.quiet} onClick={() => onShow(extract)}>
            Show
          </button>
          <blockquote lang={languageOf(extract)} className={text.twoLines}>
            “{extract.quote}”
          </blockquote>
        </div>
      ))}
      {end}
      {complicating.length === 0 && (
        <p className={fields.hint}>
          Nothing marked yet. Mark a passage Complicates when it strains the concept, or Unsure when
          you can’t yet tell.
        </p>
      )}
    </div>
  )
}
