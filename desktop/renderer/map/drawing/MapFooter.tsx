/*
 * Draws the line below the map from what the host gives and what the graph contains. Participant
 * colours come first unless the map is coloured by category, then the legend of kinds or the
 * host's own, then a caption. Both legends are worked out from the nodes at each drawing, so they
 * hold no state.
 */
import type { MapKind } from '../MapGraph'
import type { MapDrawing } from './MapDrawing'
import styles from './MapFooter.module.css'

/** What the colours mean, and what the screen says about the map. */
export function MapFooter({ drawing }: { drawing: MapDrawing }) {
  // The default steps in for undefined alone: a host that gives null has no legend here.
  const { legend = <KindLegend {...drawing} />, caption, colourMode } = drawing.host
  return (
    <footer className={styles.footer}>
      {colourMode !== 'category' && <ParticipantLegend {...drawing} />}
      {legend}
      {caption && <div className={styles.caption}>{caption}</div>}
    </footer>
  )
}

/**
 * The order in these lists is the order in the legend.
 */
const OF_CATEGORIES: readonly MapKind[] = ['case', 'pet', 'es', 'loose', 'theme', 'code']
const OF_GROUPS: readonly MapKind[] = ['get', 'pet', 'es']

function KindLegend({ graph, words, host }: MapDrawing) {
  const names: Record<MapKind, string> = {
    theme: words.theme,
    code: words.code,
    case: 'Participant',
    loose: 'Not yet in a theme',
    get: 'Group theme',
    pet: 'Personal theme',
    es: 'Statement',
  }
  const kinds = host.colourMode === 'category' ? OF_CATEGORIES : OF_GROUPS
  // Kinds without a node in the graph are left out of the legend.
  const there = new Set(graph.nodes.map(({ kind }) => kind))
  return (
    <ul aria-label="Map categories" className={styles.legend}>
      {kinds
        .filter((kind) => there.has(kind))
        .map((kind) => (
          <li key={kind}>
            <span data-map-kind={kind} className={styles.dot} />
            {names[kind]}
          </li>
        ))}
    </ul>
  )
}

/** In a large study, several people share a colour. */
function ParticipantLegend({ graph }: MapDrawing) {
  // By colour index, then by participant id, so that somebody with many nodes is named once.
  const people = new Map<number, Map<string, string>>()
  for (const { participantIndex, participantId, participantLabel = '' } of graph.nodes) {
    // Compared with undefined because 0 is a colour index too.
    if (!participantId || participantIndex === undefined) continue
    const sharing = people.get(participantIndex) ?? new Map<string, string>()
    // Setting answers the inner map itself, which is stored again under its index. With Ana and
    // Ben both at index 3, one dot stands beside "Ana, Ben".
    people.set(participantIndex, sharing.set(participantId, participantLabel))
  }
  if (!people.size) return null
  return (
    <fieldset aria-label="Participant colours" className={styles.legend}>
      <span>Participants</span>
      {[...people].map(([index, sharing]) => {
        const names = [...sharing.values()].join(', ')
        return (
          <span key={index} title={names}>
            <span
              className={styles.dot}
              style={{
                background: `var(--map-participant-${index}-fill)`,
                borderColor: `var(--map-participant-${index}-border)`,
              }}
            />
            <span className={styles.names}>{names}</span>
          </span>
        )
      })}
    </fieldset>
  )
}
