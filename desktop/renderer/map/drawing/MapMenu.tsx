/*
 * Lists the host's actions for the whole map at the place pressed, followed by printing if the
 * host can print.
 */
import type { MapPoint } from '../MapGraph'
import type { MapStage } from '../stage/MapStage'
import { PassingMenu } from './PassingMenu'

interface MapMenuProps {
  stage: MapStage
  at: MapPoint
  close: () => void
}

/** What can be done with the map as a whole. */
export function MapMenu({ stage, at, close }: MapMenuProps) {
  const { canvasActions = [], onPrint } = stage.host
  const print = {
    id: 'paper',
    label: 'Print or save as PDF…',
    detail: 'Pages to cut out and sort by hand',
    // The snapshot is taken when the entry is chosen, not when the menu opens.
    select: () => onPrint?.(stage.takeSnapshot()),
  }
  return (
    <PassingMenu
      label="Map actions"
      at={at}
      items={onPrint ? [...canvasActions, print] : canvasActions}
      close={close}
    />
  )
}
