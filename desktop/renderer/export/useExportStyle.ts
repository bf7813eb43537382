import { useState } from 'react'
import { DEFAULT_EXPORT_STYLE, type ExportStyle } from '../../shared/export/exportStyle'
import { loadWordStyle, saveWordStyle, useExportAnonymised } from './exportPreferences'

/**
 * How the documents of a study are to look, for as long as a screen is open. Only the switch for pseudonyms and
 * the choice between styled and plain pages are still there the next time.
 */
export function useExportStyle(
  projectId: string,
): [style: ExportStyle, patchStyle: (patch: Partial<ExportStyle>) => void] {
  const [anonymised, chooseAnonymised] = useExportAnonymised(projectId)
  const [style, setStyle] = useState(() => ({
    ...DEFAULT_EXPORT_STYLE,
    wordStyle: loadWordStyle(),
    anonymised,
  }))
  // A picture can show who somebody is: wherever pseudonyms are switched on, pictures go until they are chosen again.
  if (style.anonymised !== anonymised) {
    setStyle({ ...style, anonymised, includePictures: style.includePictures && !anonymised })
  }

  function patchStyle(patch: Partial<ExportStyle>) {
    if (patch.wordStyle) saveWordStyle(patch.wordStyle)
    setStyle((now) => ({ ...now, ...patch, anonymised: now.anonymised }))
    if (patch.anonymised !== undefined) chooseAnonymised(patch.anonymised)
  }

  return [style, patchStyle]
}
