/*
 * Shows the themes in one of three ways: a comparison for as long as a pair is chosen, the map, or
 * the list of codes beside a pane. The host says whether the map is on and whether a code is open,
 * and the latter decides which pane stands beside the list.
 */
import { useState } from 'react'
import { MapViewToggle } from '../../studio/ViewSwitch'
import { CodeInThemes } from '../codes/CodeInThemes'
import { CodeList } from '../codes/CodeList'
import { ThemeComparison } from '../comparison/ThemeComparison'
import { useComparedThemes } from '../comparison/useComparedThemes'
import { ThematicMap } from '../map/ThematicMap'
import type { StageHost } from '../StageHost'
import { StageTools } from '../StageTools'
import { ThemePane } from './ThemePane'
import styles from './ThemesStage.module.css'

/** Where codes are gathered in themes, on cards or on a map. */
export function ThemesStage(host: StageHost) {
  const { bar, isMap, showMap } = host
  // State and not a ref, so that the map is drawn again with the element once it exists; at first
  // it is null.
  const [mapTools, setMapTools] = useState<HTMLElement | null>(null)
  const pair = useComparedThemes()
  // With both ids in the key, another pair starts a fresh comparison.
  if (pair) return <ThemeComparison key={pair.map(({ id }) => id).join()} pair={pair} />
  return (
    <>
      <StageTools bar={bar}>
        {isMap && <div ref={setMapTools} className={styles.mapTools} />}
        <MapViewToggle checked={isMap} change={showMap} />
      </StageTools>
      {isMap ? (
        <ThematicMap toolbarHost={mapTools} />
      ) : (
        <div data-fills="" className={styles.workbench}>
          <CodeList isBuilding />
          {host.codeId ? <CodeInThemes /> : <ThemePane />}
        </div>
      )}
    </>
  )
}
