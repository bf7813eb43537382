/*
 * Draws a node as a button with its words, size and colours, and the small buttons after it. What
 * the host gives goes first: its content replaces the usual one, and its label, expanded state and
 * styles override those worked out here. Data attributes carry the node's id, kind and state to
 * the style sheets and to code that looks nodes up in the page. Place is not set here, only width
 * and height.
 */
import { type CSSProperties, memo } from 'react'
import { clamp } from '../../../shared/plain/clamp'
import { CARD_SIZE } from '../displayGraph'
import { MAP_CARD_CORNER } from '../MapBody'
import type { MapNode } from '../MapGraph'
import type { MapHost, MapNodeProps } from '../MapHost'
import { longestWord, shorten } from '../mapWords'
import type { MapDrawing } from './MapDrawing'
import { MapNodeButtons } from './MapNodeButtons'
import styles from './MapNodeView.module.css'
import { Pips } from './Pips'

interface MapNodeViewProps {
  node: MapNode
  drawing: MapDrawing
  /**
   * While this is false the memo comparison fails, so a node that stays is drawn again with its
   * parent even if its props are the same.
   */
  isLeaving: boolean
}

/** A node, and the small buttons beside it. The map puts them in their places itself. */
export const MapNodeView = memo(
  function MapNodeView({ node, drawing }: MapNodeViewProps) {
    const { host, words, parents } = drawing
    const { id, kind, label, participantLabel, badge } = node
    // Style and data are merged separately below; label and expanded remain in props.
    const { style, data, ...props } = host.nodeProps?.(node) ?? {}
    const content = host.nodeContent?.(node)
    // These kinds tell whether they are open by whether anything hangs under them now. Others have
    // no expanded state unless the host gives one.
    const opens = kind === 'pet' || kind === 'loose'
    return (
      <>
        <button
          type="button"
          {...marksOf(node, host)}
          {...dataOf(data)}
          className={styles.node}
          style={{ ...styleOf(node, drawing), ...style }}
          aria-label={props.label ?? `${words[kind]}: ${label}`}
          aria-description={[badge, participantLabel].filter(Boolean).join(' · ') || undefined}
          title={content ? undefined : [label, participantLabel].filter(Boolean).join(' · ')}
          aria-pressed={id === host.selected}
          aria-expanded={props.expanded ?? (opens ? parents.has(id) : undefined)}
          onClick={() => host.select(node)}
        >
          {content ?? <Content node={node} drawing={drawing} />}
        </button>
        <MapNodeButtons node={node} drawing={drawing} />
      </>
    )
  },
  // Its screen may know nothing of a node that leaves, so it is drawn as it last was.
  (_, next) => next.isLeaving,
)

function Content({ node, drawing }: { node: MapNode; drawing: MapDrawing }) {
  const { host, words, parents, preferences } = drawing
  // A theme counts as folded when nodes are cards and nothing hangs under it; its count is then
  // shown as pips.
  const { id, kind, label, quote, badge, count = 0 } = node
  const isFolded =
    preferences.shape === 'cards' && (kind === 'pet' || kind === 'loose') && !parents.has(id)
  return (
    <>
      {host.nodeToken?.(node)}
      <span className={styles.kind}>{words[kind]}</span>
      <span className={styles.label}>{label}</span>
      {quote && kind !== 'es' && <span className={styles.quote}>{shorten(quote)}</span>}
      {badge && <span className={styles.badge}>{badge}</span>}
      {isFolded && <Pips count={count} />}
    </>
  )
}

/**
 * A mark that is undefined is left off the element, so a selector for its mere presence does not
 * match.
 */
const marksOf = (node: MapNode, { revealed }: MapHost) => ({
  'data-map-node': node.id,
  'data-map-kind': node.kind,
  'data-map-parent': node.parent,
  'data-participant-id': node.participantId,
  'data-participant-colour': node.participantIndex,
  'data-map-revealed': node.id === revealed || undefined,
  'data-compact': node.compact || undefined,
  'data-statement-rim': node.colour && true,
})

/**
 * Turns { role: 'x' } into { 'data-role': 'x' }. These are spread after the map's own marks and
 * replace one of the same name.
 */
const dataOf = (data: MapNodeProps['data'] = {}) =>
  Object.fromEntries(Object.entries(data).map(([name, value]) => [`data-${name}`, value]))

function styleOf(node: MapNode, { host, given, preferences }: MapDrawing): CSSProperties {
  const { id, width, height, colour, participantIndex } = node
  const { colourMode = 'participant' } = host
  const isCard = preferences.shape === 'cards' && node.kind === 'es'
  // The width before the researcher's sizes, against which the scale of the letters is measured. A
  // card widened from 220 to 440 has the ratio 2, which is held to 1.2. Without a given node the
  // present width serves, and the ratio is 1.
  const usual = (isCard ? CARD_SIZE : given.get(id))?.width ?? width
  const participant = `--map-participant-${participantIndex}`
  // Index 0 counts as a colour. Without an index the variable name above would end in "undefined",
  // so it is used only under this condition.
  const isTheirs = colourMode === 'participant' && participantIndex !== undefined
  return {
    width,
    height,
    ...(width !== height && { borderRadius: Math.min(width, height) * MAP_CARD_CORNER }),
    '--bubble-scale': clamp(width / usual, 0.7, 1.2),
    '--letters': longestWord(node.label),
    ...(colour && { '--statement-rim': colour }),
    ...(isTheirs && {
      '--node-fill': `var(${participant}-fill)`,
      '--node-border': `var(${participant}-border)`,
    }),
  } as CSSProperties
}
