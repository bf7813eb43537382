/*
 * Draws one statement with its checkbox, its quotation and, if it is set aside, a field for the
 * reason. Ticks and changes go to the shared clusters object, and a drag hands over keys as JSON
 * that useClusterDrop reads at the other end. Typing a reason passes the whole reasons record with
 * one entry replaced, because a patch overwrites a field of the arrangement entirely and the other
 * reasons would be lost.
 */
import type { DragEvent } from 'react'
import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import { formatTimestamp } from '../../../../shared/plain/formatTimestamp'
import { SourceQuote } from '../../../coding/SourceQuote'
import fields from '../../../frame/controls/fields.module.css'
import { nameCarried } from '../../../frame/drags/DragPreview'
import { recordIn } from '../../../study/recordIn'
import styles from './Clusters.module.css'
import { CLUSTER_DRAG } from './useClusterDrop'
import type { Clusters } from './useClusters'

interface StatementCardProps {
  clusters: Clusters
  statement: CaseStatement
}

/** A statement that finds its place among others. */
export function StatementCard({ clusters, statement }: StatementCardProps) {
  const { work, shown, ticked, tick, isLocked, change } = clusters
  const { key, text, quote, line, segment_id, pet } = statement
  const { meta, words } = work.open
  const isTicked = ticked.includes(key)
  // A segment that can't be found counts as starting at 0, so the place can still be written out.
  const start = recordIn(words.segments, segment_id)?.start ?? 0
  const place = `${meta.title || 'Interview'} · source passage ${line} · ${formatTimestamp(start)}`

  function drag({ dataTransfer }: DragEvent) {
    // A ticked card takes all ticked ones along, an unticked card goes alone: with a and b ticked,
    // dragging b carries a and b, dragging c carries just c.
    const keys = isTicked ? ticked : [key]
    // The id of the arrangement travels with the keys because the drop is ignored if another
    // arrangement is shown by then. The names of both fields must match those that useClusterDrop
    // reads.
    dataTransfer.setData(CLUSTER_DRAG, JSON.stringify({ arrangement: shown?.id, keys }))
    dataTransfer.effectAllowed = 'move'
    nameCarried(dataTransfer, text, keys.length)
  }
  return (
    <li
      draggable={!isLocked}
      data-ticked={isTicked || undefined}
      className={styles.card}
      onDragStart={drag}
    >
      <input
        type="checkbox"
        aria-label={`Select statement: ${text}`}
        checked={isTicked}
        onChange={({ target }) => tick(key, target.checked)}
      />
      <div>
        <button type="button" className={styles.text} onClick={() => work.showSource(statement)}>
          {text}
        </button>
        <SourceQuote
          quote={quote}
          lang={meta.language || undefined}
          detail={`${place}. Open the words and audio in context.`}
          className={styles.quote}
          onClick={() => work.showSource(statement)}
        />
        {pet && <p className={styles.small}>Current theme: {pet}</p>}
        {shown?.set_aside.includes(key) && (
          <input
            aria-label={`Reason for setting aside: ${text}`}
            placeholder="Reason for setting aside (optional)"
            autoComplete="off"
            className={fields.field}
            value={shown.reasons[key] ?? ''}
            onChange={({ target }) =>
              change({ reasons: { ...shown.reasons, [key]: target.value } })
            }
          />
        )}
      </div>
    </li>
  )
}
