import {
  type ComponentType,
  type CSSProperties,
  memo,
  type ReactNode,
  startTransition,
  useEffect,
  useMemo,
  useState,
} from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { groupLines, rowsOf } from '../../transcript/lineGroups'
import type { Interview } from '../Interview'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import type { TurnSound } from './playTurn'
import type { TableLook } from './TableLook'
import styles from './TurnGroups.module.css'

/** What a turn is drawn from, in every view of an interview. */
export interface TurnRowProps<Look = TableLook> extends TurnSound {
  desk: StudioDesk
  interview: Interview
  turnId: string
  /** What is saved on the turn. */
  extracts: readonly Annotation[] | undefined
  look: Look
}

export interface TurnViewProps<Look = TableLook> {
  desk: StudioDesk
  open: OpenInterview
  look: Look
  heard: { id?: string; playing: boolean }
}

interface TurnGroupsProps<Look> extends TurnViewProps<Look> {
  as: 'tbody' | 'div'
  Row: ComponentType<TurnRowProps<Look>>
  className?: string | undefined
}

/** Groups on both sides of the first that are drawn with it, and that follow in each round. */
const [AT_ONCE, MORE] = [1, 6]

/**
 * The turns of an interview in groups that the browser skips while they are out of sight. Those at the place where it is
 * opened are drawn first, and the others when they are painted.
 */
export function TurnGroups<Look>(props: TurnGroupsProps<Look>) {
  const { desk, open, look, heard, ...drawn } = props
  const { words, interview, extracts } = open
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
      {...drawn}
      desk={desk}
      interview={interview}
      extracts={extracts}
      look={look}
      lines={lines}
      isDrawn={Math.abs(index - first) <= reach}
      heardId={lines.includes(heard.id ?? '') ? heard.id : undefined}
      isPlaying={heard.playing && lines.includes(heard.id ?? '')}
    />
  ))
}

/** About as many letters as fit in a row of text. */
const ROW = 64

interface GroupProps<Look>
  extends Pick<TurnGroupsProps<Look>, 'as' | 'Row' | 'className'>,
    Pick<TurnRowProps<Look>, 'desk' | 'interview' | 'look'> {
  extracts: OpenInterview['extracts']
  lines: readonly string[]
  isDrawn: boolean
  heardId: string | undefined
  isPlaying: boolean
}

const Group = memo(function Group<Look>(props: GroupProps<Look>) {
  const { as: Rows, Row, className = styles.group, lines, isDrawn, ...inRows } = props
  const { extracts, heardId, isPlaying, ...shared } = inRows
  const texts = lines.map((id) => shared.interview.getTurn(id)?.text)
  return (
    <Rows
      className={className}
      style={{ '--lines': lines.length, '--rows': rowsOf(texts, ROW) } as CSSProperties}
    >
      {isDrawn &&
        lines.map((id) => (
          <Row
            key={id}
            {...shared}
            turnId={id}
            extracts={extracts[id]}
            isHeard={id === heardId}
            isPlaying={isPlaying && id === heardId}
          />
        ))}
    </Rows>
  )
}) as <Look>(props: GroupProps<Look>) => ReactNode
