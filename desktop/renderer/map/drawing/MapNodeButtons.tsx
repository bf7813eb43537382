/*
 * Puts up to two buttons beside a node: the host's action for it, and one that opens its menu. The
 * host is asked at each drawing whether a node has either. Selection comes from the host, while
 * pointing comes from the stage and is read in the action button alone.
 */
import { Icon } from '../../frame/controls/Icon'
import { usePart } from '../../frame/SharedState'
import type { MapNode } from '../MapGraph'
import type { MapNodeAction } from '../MapHost'
import type { MapDrawing } from './MapDrawing'
import styles from './MapNodeButtons.module.css'

interface MapNodeButtonsProps {
  node: MapNode
  drawing: MapDrawing
}

/** What can be done with a node at once, and the way to all else. */
export function MapNodeButtons({ node, drawing }: MapNodeButtonsProps) {
  const { host } = drawing
  const action = host.nodeAction?.(node)
  // Needs both a menu and a label for this node; without either, the button is left out.
  const menuLabel = host.nodeMenu && host.nodeMenuLabel?.(node)
  // The menu button can be reached by Tab on the selected node only, which spares a stop at each
  // of the others.
  const isSelected = node.id === host.selected
  return (
    <>
      {action && <ActionButton node={node} drawing={drawing} action={action} />}
      {menuLabel && (
        <button
          type="button"
          data-map-node-menu={node.id}
          data-visible={isSelected || undefined}
          className={styles.button}
          aria-label={menuLabel}
          title={menuLabel}
          aria-haspopup="menu"
          tabIndex={isSelected ? undefined : -1}
          onClick={({ currentTarget }) => {
            // Measured at the click, in coordinates of the window, so the menu opens 4 pixels
            // below the button wherever the map has been moved.
            const { left, bottom } = currentTarget.getBoundingClientRect()
            host.nodeMenu?.(node, { x: left, y: bottom + 4 })
          }}
        >
          <Icon name="more" size={12} />
        </button>
      )}
    </>
  )
}

function ActionButton({
  node,
  drawing: { host, stage },
  action: { label, icon, active = false, disabled, onClick },
}: MapNodeButtonsProps & { action: MapNodeAction }) {
  // Reads a yes or no for this node instead of the id that is pointed at. An active action stays
  // marked visible without pointing or selection.
  const isPointedAt = usePart(stage, (now) => now.pointedAt === node.id)
  return (
    <button
      type="button"
      data-map-node-action={node.id}
      data-action-icon={icon}
      data-visible={isPointedAt || node.id === host.selected || active || undefined}
      data-active={active || undefined}
      className={styles.button}
      aria-label={label}
      title={label}
      aria-pressed={icon === 'plus' ? undefined : active}
      disabled={disabled}
      onClick={onClick}
    >
      <Icon name={icon} size={12} />
    </button>
  )
}
