/*
 * Builds the panel of map settings from one drawing and one feel. Sizes come first, then the
 * statement shape where the host's words allow it, then spacing and movement, two hints, and a
 * print button if the host can print. The small components keep no values of their own: they read
 * feel.preferences and hand a patch to feel.change, so the panel shows whatever the feel holds
 * after each slide or choice.
 */
import buttons from '../../frame/controls/buttons.module.css'
import { Toggles } from '../../frame/controls/Toggles'
import { useReducedMotion } from '../../frame/motion/useReducedMotion'
import type { MapDrawing } from '../drawing/MapDrawing'
import styles from './MapControls.module.css'
import { MapSizes } from './MapSizes'
import { MapSlider } from './MapSlider'
import { mapControlWords } from './mapWords'
import type { MapFeel } from './useMapFeel'

interface MapControlsProps {
  drawing: MapDrawing
  feel: MapFeel
  /** Closes the panel, with the focus back on its button. */
  close: () => void
}

/** How the map looks, stands and moves on this computer. The analysis has no part in it. */
export function MapControls({ drawing, feel, close }: MapControlsProps) {
  const { host, stage } = drawing
  const words = mapControlWords(host)
  return (
    <div className={styles.controls}>
      <MapSizes drawing={drawing} feel={feel} />
      {words.hasStatements && <StatementShape {...feel} />}
      <Spacing {...feel} />
      <Movement {...feel} />
      <p className={styles.hint}>{words.pull}</p>
      <p className={styles.hint}>{words.layout}</p>
      {host.onPrint && (
        <button
          type="button"
          className={buttons.button}
          onClick={() => {
            // Closing is asked for before the snapshot is taken. The optional call skips its
            // argument too, so no snapshot is made if onPrint is absent.
            close()
            host.onPrint?.(stage.takeSnapshot())
          }}
        >
          Print or save as PDF…
        </button>
      )}
    </div>
  )
}

const StatementShape = ({ preferences: { shape }, change }: MapFeel) => (
  <div className={styles.shape}>
    <span>Statement shape</span>
    <Toggles
      label="Statement shape"
      names={{ circles: 'Circles', cards: 'Cards' }}
      value={shape}
      onChoose={(shape) => change({ shape })}
    />
    <p className={styles.hint}>
      {shape === 'cards'
        ? 'Each statement shows its whole sentence.'
        : 'Statements are circles like the themes.'}
    </p>
  </div>
)

/**
 * Both limits count as Balanced: in steps of 5, 30 reads Close, 35 to 70 Balanced and 75 Spacious.
 */
const Spacing = ({ preferences: { spacing }, change }: MapFeel) => (
  <MapSlider
    title="Spacing"
    told={spacing < 35 ? 'Close' : spacing > 70 ? 'Spacious' : 'Balanced'}
    aria-label="Map spacing"
    min={0}
    max={100}
    step={5}
    value={spacing}
    onSlide={(spacing) => change({ spacing })}
  />
)

function Movement({ preferences: { motion }, change }: MapFeel) {
  // While motion is reduced, the slider is disabled and shows 0, but the stored motion isn't
  // touched, so the earlier value shows again afterwards.
  const isReduced = useReducedMotion()
  // Only 0 is Still: 5 to 70 reads Gentle, and 75 upwards Lively.
  const told = motion === 0 ? 'Still' : motion > 70 ? 'Lively' : 'Gentle'
  return (
    <MapSlider
      title="Movement"
      told={isReduced ? 'System Reduce Motion' : told}
      aria-label="Map movement"
      min={0}
      max={100}
      step={5}
      value={isReduced ? 0 : motion}
      disabled={isReduced}
      onSlide={(motion) => change({ motion })}
    />
  )
}
