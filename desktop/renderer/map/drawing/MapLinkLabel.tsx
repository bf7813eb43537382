/*
 * Shows a link's name as a button that selects the link and asks for another name, with a second
 * button to remove it where the host can unlink nodes. It changes nothing itself: both ways lead
 * through the host.
 */
import { askForLinkName } from '../askForLinkName'
import { edgeKey } from '../linkKey'
import type { MapLink, MapNode } from '../MapGraph'
import { shortenMapLinkLabel } from '../mapWords'
import type { MapDrawing } from './MapDrawing'
import styles from './MapLinkLabel.module.css'

interface MapLinkLabelProps {
  /**
   * The label is required here, unlike in MapLink, so whoever draws this has to leave out links
   * without one.
   */
  link: MapLink & { label: string }
  source: MapNode
  target: MapNode
  drawing: MapDrawing
}

/** The name of a link, to be read, changed and taken away. */
export function MapLinkLabel({ link, source, target, drawing: { host } }: MapLinkLabelProps) {
  const { label, kind } = link
  // Read aloud in place of the shortened text, so that the link is told by both its ends.
  const whole = `${source.label} ${label} ${target.label}`
  return (
    <div
      data-map-link-label={edgeKey(link)}
      data-map-link-kind={kind ?? ''}
      className={styles.label}
    >
      <button
        type="button"
        className={styles.name}
        aria-label={whole}
        title={label}
        onClick={() => {
          host.selectLink?.(source, target)
          // Nobody waits for the answer; the click is over before a name is given.
          void askForLinkName(host, source, target, label)
        }}
      >
        {shortenMapLinkLabel(label, host.claims ? 60 : undefined)}
      </button>
      {host.unlinkNodes && (
        <button
          type="button"
          className={styles.remove}
          aria-label={`Remove the link ${whole}`}
          title="Remove this link"
          onClick={() => host.unlinkNodes?.(source, target)}
        >
          ×
        </button>
      )}
    </div>
  )
}
