/*
 * Draws a button with the role of a switch, which holds no state: it shows `checked` and hands the
 * opposite to `change`, so the parent has to pass the new value back. `MapViewToggle` is one such
 * switch, with its own icon and a title that says what the next press does.
 */
import type { ReactNode } from 'react'
import track from '../frame/controls/track.module.css'
import styles from './ViewSwitch.module.css'

interface ViewSwitchProps {
  label: string
  icon: ReactNode
  checked: boolean
  change: (checked: boolean) => void
  title: string
}

/** Shows the same work in another way, and back. */
export const ViewSwitch = ({ label, icon, checked, change, title }: ViewSwitchProps) => (
  <button
    type="button"
    role="switch"
    aria-checked={checked}
    title={title}
    className={styles.switch}
    onClick={() => change(!checked)}
  >
    {icon}
    <span>{label}</span>
    <span aria-hidden="true" className={track.track} />
  </button>
)

export const MapViewToggle = (props: Pick<ViewSwitchProps, 'checked' | 'change'>) => (
  <ViewSwitch
    {...props}
    label="Map view"
    icon={<MapIcon />}
    title={props.checked ? 'Return to the theme workspace' : 'Explore the same themes on a map'}
  />
)

/**
 * x, y and a kind. The kind completes the names of the colour variables, as in `--map-pet-fill`,
 * and is the React key, so it must differ from dot to dot.
 */
const DOTS = [
  ['4', '4.5', 'pet'],
  ['14', '8', 'get'],
  ['5', '14', 'es'],
]

/**
 * The line joins the dots in their order, "4,4.5 14,8 5,14", and is drawn first so that the
 * circles cover it.
 */
const MapIcon = () => (
  <svg aria-hidden="true" width="18" height="18" viewBox="0 0 18 18">
    <polyline
      points={DOTS.map(([x, y]) => `${x},${y}`).join(' ')}
      fill="none"
      stroke="var(--control-border)"
    />
    {DOTS.map(([x, y, kind]) => (
      <circle
        key={kind}
        cx={x}
        cy={y}
        r="3"
        fill={`var(--map-${kind}-fill)`}
        stroke={`var(--map-${kind}-border)`}
      />
    ))}
  </svg>
)
