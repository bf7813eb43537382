import { type ComponentProps, type ReactNode, useEffect, useState } from 'react'
import type { Annotation } from '../../shared/coding/annotations'
import { knownTime } from '../../shared/coding/knownTime'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { sourceAction } from '../audio/sourceAction'
import buttons from '../frame/controls/buttons.module.css'
import { LongText } from '../frame/controls/LongText'
import { languageOf } from '../study/languageOf'
import { recordIn } from '../study/recordIn'
import { useHeardAt } from '../study/useHeardAt'
import { useAnnotations } from '../study/useStored'
import { whoSaysIn } from '../study/whoSaysIn'
import { GonePassage } from './GonePassage'
import { PassageRow } from './PassageRow'
import type { OpenSource } from './useOpenSource'
import styles from './usePassages.module.css'

/** Draws one extract by its id, with what can be done with it here and why it is shown. */
export type DrawPassage = (
  annotationId: string,
  action?: ReactNode,
  reason?: ReactNode,
  /** What it has been taken for, in a word each. */
  marks?: readonly string[],
) => ReactNode

/**
 * How a studio shows the extracts that something rests on: `quote` as a card with all that was said, `row` as one
 * of many. At most one passage is selected at a time, in whatever list it stands.
 */
export function usePassages(project: ProjectDetail, openSource: OpenSource) {
  const annotations = useAnnotations(project.id).value
  const [selected, setSelected] = useState('')
  useEffect(() => showRow(selected), [selected])

  /** With something else in place of an extract that is gone, from where its link can still be removed. */
  const draw = (id: string, action: ReactNode, shown: (extract: Annotation) => ReactNode) => {
    const extract = recordIn(annotations, id)
    if (extract) return shown(extract)
    // Until they have been read, none is missing.
    return annotations && <GonePassage>{action}</GonePassage>
  }
  const sourceButton = (extract: Annotation) => (
    <button
      type="button"
      title={extract.transcript_title}
      className={buttons.button}
      onClick={() => openSource(extract)}
    >
      {sourceAction(project, extract.transcript_id)}
    </button>
  )

  const quote: DrawPassage = (id, action, reason) =>
    draw(id, action, (extract) => (
      <figure className={styles.card}>
        <figcaption>{whoSaysIn(project.transcripts, extract)}</figcaption>
        <LongText text={extract.quote}>
          {(cut) => (
            <blockquote lang={languageOf(extract)} className={cut}>
              “{extract.quote}”
            </blockquote>
          )}
        </LongText>
        <div className={styles.actions}>
          {sourceButton(extract)}
          {action}
        </div>
        {reason && <p className={styles.reason}>{reason}</p>}
      </figure>
    ))
  const row: DrawPassage = (id, action, reason, marks) =>
    draw(id, action, (extract) => (
      <PlacedRow
        project={project}
        annotation={extract}
        reason={reason}
        marks={marks}
        selected={id === selected}
        onSelect={() => setSelected(id === selected ? '' : id)}
      >
        {sourceButton(extract)}
        {action}
      </PlacedRow>
    ))
  return { quote, row, selected, select: setSelected }
}

interface PlacedRowProps extends Omit<ComponentProps<typeof PassageRow>, 'source'> {
  project: ProjectDetail
  annotation: Annotation
}

/** With who says the passage, and when. */
function PlacedRow({ project, ...row }: PlacedRowProps) {
  const { transcripts } = project
  const heard = useHeardAt(project.id)(row.annotation)
  const time = knownTime(recordIn(transcripts, row.annotation.transcript_id), heard)
  const source = [whoSaysIn(transcripts, row.annotation), time].filter(Boolean).join(' · ')
  return <PassageRow {...row} source={source} />
}

/** A passage can stand in several lists: the one that is being used stays where it is. */
function showRow(annotationId: string): void {
  const rows = [...document.querySelectorAll<HTMLElement>('[data-passage-row]')].filter(
    ({ dataset }) => dataset.passageRow === annotationId,
  )
  const row = rows.find((each) => each.contains(document.activeElement)) ?? rows[0]
  row?.scrollIntoView({ block: 'nearest' })
  // Where a list is lower than the row, what can be done with it is seen, not its first line.
  row?.children[1]?.scrollIntoView({ block: 'nearest' })
}
