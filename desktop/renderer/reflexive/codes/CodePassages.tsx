/*
 * Lists the passages of one code, first as a sample and on request in full, with buttons to start
 * a theme from the code or to edit it. Both lists come from the same annotations, and
 * useRowsInReach gives the rows of whichever is shown.
 */
import { useState } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { spelled } from '../../../shared/plain/spelled'
import { extractsWith } from '../../coding/extractsWith'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useAnnotations } from '../../study/useStored'
import { ReadInContext } from '../passages/ReadInContext'
import { samplePassages } from '../passages/samplePassages'
import { useThemeDesk } from '../themes/ThemeDesk'
import { NewThemeButton } from '../themes/ThemePane'
import styles from './CodePassages.module.css'
import { openCodeEditor } from './openCodeEditor'

/** What was coded with a code: a few passages, or all. */
export function CodePassages({ code: { id, name } }: { code: Code }) {
  const desk = useThemeDesk()
  const annotations = useAnnotations(desk.road.projectId).value ?? []
  // Kept here and not on the desk, so a row that is closed and opened again begins with the
  // sample.
  const [showsAll, setShowsAll] = useState(false)
  const all = extractsWith(annotations, id)
  // The sampler expects lists of codes and evidence, so the code goes in as the only one, with no
  // evidence picked out.
  const sample = samplePassages({ codeIds: [id], evidenceIds: [] }, annotations)
  const { rows, end } = useRowsInReach(showsAll ? all : sample)
  // The switch appears only where it has more to show: with seven passages and a sample of three
  // it is there, with three of three it is not.
  return (
    <section aria-label={`Passages coded ${name}`} className={styles.passages}>
      {rows.map((extract) => (
        <ReadInContext key={extract.id} extract={extract} />
      ))}
      {end}
      {all.length === 0 && <p className={fields.hint}>No passages carry this code yet.</p>}
      <div className={styles.actions}>
        {all.length > sample.length && (
          <button type="button" className={buttons.quiet} onClick={() => setShowsAll(!showsAll)}>
            {showsAll ? 'Show three passages' : `Show all ${spelled(all.length)} passages here`}
          </button>
        )}
        <NewThemeButton className={buttons.quiet} codeIds={[id]}>
          New theme from this code
        </NewThemeButton>
        <button type="button" className={buttons.quiet} onClick={() => openCodeEditor(desk, id)}>
          Edit code…
        </button>
      </div>
    </section>
  )
}
