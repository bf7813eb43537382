/*
 * Lays out the row above the map: the host's own title and tools, zoom, fitting and tidying,
 * appearance, the panel of map controls, and the button that expands the map. What the map does
 * goes through the stage in the drawing, and usePart reads back the two values that change what is
 * shown here, the zoom percentage and whether a layout can be undone. Changes to preferences go
 * through the feel instead, and undoing a layout touches both.
 */
import { type RefObject, useRef } from 'react'
import { AppearancePanel } from '../../frame/appearance/AppearancePanel'
import { useAppearance } from '../../frame/appearance/useAppearance'
import { Icon } from '../../frame/controls/Icon'
import { HoverPopover } from '../../frame/menus/HoverPopover'
import { usePart } from '../../frame/SharedState'
import { CoveredMessages } from '../../studio/StudioMessages'
import type { MapDrawing } from '../drawing/MapDrawing'
import { ZOOM } from '../gestures/pressMapKey'
import { MapControls } from './MapControls'
import styles from './MapToolbar.module.css'
import type { MapFeel } from './useMapFeel'

interface MapToolbarProps {
  drawing: MapDrawing
  feel: MapFeel
  /** The map fills the window. */
  isExpanded: boolean
  onExpand: () => void
  /**
   * Made by the caller, who can thus focus the button after the view has changed.
   */
  expandButton: RefObject<HTMLButtonElement | null>
}

/** The screen's own controls, and how the map is looked at and arranged. */
export function MapToolbar(props: MapToolbarProps) {
  // The props are also kept whole, because Controls takes the same set.
  const { drawing, feel, isExpanded, onExpand, expandButton } = props
  const { host, stage } = drawing
  // Grouped changes several things at once: appearance shows only in the expanded map and with its
  // name, and the controls' button reads View instead of showing sliders.
  const { title, toolbar, grouped } = host
  // Decides whether the Undo layout button exists at all, so that button can vanish as soon as it
  // has done its work.
  const canUndoLayout = usePart(stage, (now) => now.canUndoLayout)
  const tidyButton = useRef<HTMLButtonElement>(null)

  // Focus moves to Tidy first, as that button is always rendered; if the focused button were
  // removed, keyboard users would lose their place. Scrolling is prevented so that the move of
  // focus doesn't shift the page.
  function undoLayout() {
    // The button that was pressed goes.
    tidyButton.current?.focus({ preventScroll: true })
    // The arrangement may answer with a spacing, which is put back into the preferences so that
    // the slider agrees with the restored layout.
    const spacing = stage.arrangement.undo()
    // Compared with undefined, not tested for truth, because 0 is a valid spacing, the lowest on
    // the slider.
    if (spacing !== undefined) feel.change({ spacing })
  }

  return (
    <div className={styles.toolbar} data-grouped={grouped || undefined}>
      {isExpanded && title && <h2 className={styles.title}>{title}</h2>}
      {toolbar}
      {isExpanded && <CoveredMessages />}
      <div className={styles.tools}>
        <Zoom {...drawing} />
        <div className={styles.group}>
          <button
            type="button"
            className={styles.tool}
            title="Bring every visible bubble into view"
            onClick={() => stage.arrangement.frame('all')}
          >
            Fit
          </button>
          <button
            ref={tidyButton}
            type="button"
            className={styles.tool}
            title="Arrange the visible bubbles afresh and fit them in view"
            onClick={() => stage.arrangement.tidy()}
          >
            Tidy
          </button>
          {canUndoLayout && (
            <button
              type="button"
              className={styles.tool}
              title="Restore your previous arrangement"
              onClick={undoLayout}
            >
              Undo layout
            </button>
          )}
        </div>
        {(!grouped || isExpanded) && <Appearances isNamed={grouped} />}
        <Controls {...props} />
        <button
          ref={expandButton}
          type="button"
          className={`${styles.tool} ${styles.expand}`}
          title={isExpanded ? 'Exit expanded view' : 'Expand map'}
          aria-pressed={isExpanded}
          onClick={onExpand}
        >
          <Icon name="expand" />
          <span>{isExpanded ? 'Exit expanded view' : 'Expand map'}</span>
        </button>
      </div>
    </div>
  )
}

/**
 * The buttons pass ZOOM and its reciprocal, whose product is 1, so that a step in and a step out
 * are equal and opposite factors. The percentage comes from the stage and isn't worked out here,
 * so it also follows zooming done by other means.
 */
function Zoom({ stage }: MapDrawing) {
  const percent = usePart(stage, (now) => now.percent)
  return (
    <fieldset aria-label="Zoom" className={styles.group}>
      <button
        type="button"
        className={styles.tool}
        aria-label="Zoom out"
        onClick={() => stage.zoom(1 / ZOOM)}
      >
        −
      </button>
      <span className={styles.percent}>{percent}%</span>
      <button
        type="button"
        className={styles.tool}
        aria-label="Zoom in"
        onClick={() => stage.zoom(ZOOM)}
      >
        +
      </button>
    </fieldset>
  )
}

/**
 * Without a name the trigger is only a palette icon, drawn at 17 instead of 15.
 */
function Appearances({ isNamed }: { isNamed: boolean | undefined }) {
  const [appearance, choose] = useAppearance()
  return (
    <AppearancePanel
      value={appearance}
      change={choose}
      side="below"
      className={styles.tool}
      trigger={
        <>
          <Icon name="palette" size={isNamed ? 15 : 17} />
          {isNamed && 'Appearance'}
        </>
      }
    />
  )
}

/**
 * The popover is set not to open on hover. Its content is a function, which receives the popover's
 * own way to close; MapControls needs that before it prints.
 */
function Controls({ drawing, feel }: MapToolbarProps) {
  const { grouped } = drawing.host
  return (
    <HoverPopover
      label={grouped ? 'View' : 'Map controls'}
      triggerDataAttrs={{ 'data-map-controls': '' }}
      hoverOpens={false}
      side="below"
      className={styles.tool}
      panelClassName={styles.panel}
      trigger={
        grouped ? (
          <>
            View <Icon name="chevronDown" size={14} />
          </>
        ) : (
          <Icon name="sliders" size={17} />
        )
      }
    >
      {(close) => <MapControls drawing={drawing} feel={feel} close={close} />}
    </HoverPopover>
  )
}
