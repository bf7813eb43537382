import {
  type CSSProperties,
  memo,
  type ReactNode,
  startTransition,
  useEffect,
  useMemo,
  useState,
} from 'react'
import { groupLines } from '../../transcript/lineGroups'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import styles from './TurnGroups.module.css'

interface TurnGroupsProps {
  desk: StudioDesk
  open: OpenInterview
  as: 'tbody' | 'div'
  heard: { id?: string; playing: boolean }
  /** The same function until something changes for all rows. */
  row: (turnId: string, heard: { isHeard: boolean; isPlaying: boolean }) => ReactNode
}

/** Groups on both sides of the first that are drawn with it, and that follow in each round. */
const [AT_ONCE, MORE] = [1, 6]

/**
 * The turns of an interview in groups that the browser skips while they are out of sight. Those at the place where it is
 * opened are drawn first, and the others when they are painted.
 */
export function TurnGroups({ desk, open, as, heard, row }: TurnGroupsProps) {
  const { words, interview } = open
  const groups = useMemo(() => groupLines(words.segments.map(({ id }) => id)), [words])
  const [first] = useState(() => {
    const { arrival } = desk.get()
    const line = arrival?.line ?? desk.positionIn(interview.id).top?.line ?? 1
    const id = words.segments[line - 1]?.id ?? ''
    return Math.max(
      0,
      groups.findIndex(({ lines }) => lines.includes(id)),
    )
  })
  const [reach, setReach] = useState(AT_ONCE)
  useEffect(() => {
    if (reach < groups.length) startTransition(() => setReach(reach + MORE))
  }, [reach, groups.length])
  return groups.map(({ key, lines }, index) => (
    <Group
      key={key}
      as={as}
      lines={lines}
      isDrawn={Math.abs(index - first) <= reach}
      row={row}
      heardId={lines.includes(heard.id ?? '') ? heard.id : undefined}
      isPlaying={heard.playing && lines.includes(heard.id ?? '')}
    />
  ))
}

interface GroupProps extends Pick<TurnGroupsProps, 'as' | 'row'> {
  lines: readonly string[]
  isDrawn: boolean
  heardId: string | undefined
  isPlaying: boolean
}

const Group = memo(function Group(props: GroupProps) {
  const { as: Rows, lines, isDrawn, row, heardId, isPlaying } = props
  return (
    <Rows className={styles.group} style={{ '--lines': lines.length } as CSSProperties}>
      {isDrawn &&
        lines.map((id) =>
          row(id, { isHeard: id === heardId, isPlaying: isPlaying && id === heardId }),
        )}
    </Rows>
  )
})
