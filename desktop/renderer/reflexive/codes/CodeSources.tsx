/*
 * Lists the passages of one code, with a select that narrows them to a single interview. The
 * passages come from the study's annotations and the titles from the project, and the two are
 * matched by transcript id. What is left after the choice goes through useRowsInReach, which gives
 * the rows to draw.
 */
import { useState } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { extractsWith } from '../../coding/extractsWith'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useAnnotations, useProject } from '../../study/useStored'
import { JudgedPassage } from '../passages/JudgedPassage'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './CodeDetail.module.css'

/** All that was coded with a code, in the whole study or in one interview. */
export function CodeSources({ code, countsSources }: { code: Code; countsSources: boolean }) {
  const { projectId } = useThemeDesk().road
  // Until the project is there, the select has no interviews to offer, but the passages are listed
  // all the same.
  const interviews = useProject(projectId).value?.transcripts ?? []
  const passages = extractsWith(useAnnotations(projectId).value, code.id)
  const [sourceId, setSourceId] = useState('')
  // Taken from all passages and not from those shown, so the other interviews can still be chosen
  // after one has been picked. A set counts each source once: five passages from two interviews
  // give 2.
  const sourceIds = new Set(passages.map(({ transcript_id }) => transcript_id))
  // The option for all sources has an empty value, which skips the filter.
  const shown = sourceId
    ? passages.filter(({ transcript_id }) => transcript_id === sourceId)
    : passages
  const { rows, end } = useRowsInReach(shown)
  return (
    <section aria-labelledby="passages-of-code" className={styles.part}>
      <h3 id="passages-of-code">Passages</h3>
      <p className={fields.hint}>
        {countsSources
          ? `${countOf(sourceIds.size, 'source')} represented. Open a passage to read the surrounding context.`
          : 'Open a passage to read it in context.'}
      </p>
      <Select
        aria-label="Code passage source"
        value={sourceId}
        onChange={({ target }) => setSourceId(target.value)}
      >
        <option value="">All sources</option>
        {interviews
          .filter(({ id }) => sourceIds.has(id))
          .map(({ id, title }) => (
            <option key={id} value={id}>
              {title || 'Interview'}
            </option>
          ))}
      </Select>
      <div>
        {rows.map((extract) => (
          <JudgedPassage key={extract.id} extract={extract} compact />
        ))}
        {end}
      </div>
    </section>
  )
}
