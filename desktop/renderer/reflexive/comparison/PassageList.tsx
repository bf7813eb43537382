/*
 * Lists passages that can each be read in context, drawing only the rows that useRowsInReach hands
 * out and its `end` element after them.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { ReadInContext } from '../passages/ReadInContext'

interface PassageListProps {
  passages: readonly Annotation[]
  autoPlay: boolean
}

export function PassageList({ passages, autoPlay }: PassageListProps) {
  const { rows, end } = useRowsInReach(passages)
  return (
    <div>
      {rows.map((extract) => (
        <ReadInContext key={extract.id} extract={extract} autoPlay={autoPlay} />
      ))}
      {end}
    </div>
  )
}
