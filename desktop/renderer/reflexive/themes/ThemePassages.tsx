/*
 * Shows a sample of a theme's passages, with a button that switches to the full list and back.
 * Both are worked out from the theme and the project's annotations on every draw, so they follow
 * changes to either. The full list is a component of its own and draws its rows bit by bit as they
 * come into reach.
 */
import { useState } from 'react'
import { spelled } from '../../../shared/plain/spelled'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import buttons from '../../frame/controls/buttons.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useAnnotations, useCodes } from '../../study/useStored'
import { JudgedPassage } from '../passages/JudgedPassage'
import { passageLink } from '../passages/passageLink'
import { ReadInContext } from '../passages/ReadInContext'
import { samplePassages } from '../passages/samplePassages'
import { themePassages } from '../themePassages'
import styles from './OpenTheme.module.css'
import { useThemeDesk } from './ThemeDesk'

/** A few passages of a theme, or all of them. */
export function ThemePassages({ theme }: { theme: ReflexiveTheme }) {
  const { projectId } = useThemeDesk().road
  const annotations = useAnnotations(projectId).value ?? []
  // Kept here and not in the desk, so a theme that is closed and opened again starts with the
  // sample.
  const [showsAll, setShowsAll] = useState(false)
  const sample = samplePassages(theme, annotations)
  // Counts all passages, to decide whether there is more than the sample. With twelve passages and
  // three in the sample the button appears; with two passages, both in the sample, it doesn't. The
  // label for going back says three in fixed words, so it has to change along with the size of the
  // sample.
  const count = themePassages(theme, annotations).length
  if (sample.length === 0) return null
  return (
    <section aria-label="Passages this theme holds">
      {showsAll ? (
        <AllPassages theme={theme} />
      ) : (
        sample.map((extract) => <ReadInContext key={extract.id} extract={extract} />)
      )}
      {count > sample.length && (
        <button
          type="button"
          className={`${buttons.quiet} ${styles.more}`}
          onClick={() => setShowsAll(!showsAll)}
        >
          {showsAll ? 'Show three passages' : `Show all ${spelled(count)} passages here`}
        </button>
      )}
    </section>
  )
}

/**
 * Being separate, it asks for the codes and keeps track of rows only while the full list is shown.
 * Mounting it anew also starts that tracking afresh.
 */
function AllPassages({ theme }: { theme: ReflexiveTheme }) {
  const { projectId } = useThemeDesk().road
  const annotations = useAnnotations(projectId).value ?? []
  const codes = useCodes(projectId).value ?? []
  const { rows, end } = useRowsInReach(themePassages(theme, annotations))
  return (
    <>
      {rows.map((extract) => (
        <JudgedPassage
          key={extract.id}
          extract={extract}
          {...passageLink(extract, theme, codes)}
          mode="quote"
          compact
        />
      ))}
      {end}
    </>
  )
}
