import { useEffect, useState } from 'react'
import type { ExportPictures } from '../../shared/export/exportStyle'
import { useKeptEqual } from '../frame/useKeptEqual'
import type { ExportDesk } from './useExportDesk'

interface Drawn {
  asked: object
  pictures: ExportPictures | undefined
}

/** The pictures for a document that is shown; nothing until they are there, if it has any. */
export function usePreviewPictures(
  { project, style, picturesOf }: ExportDesk,
  interviewIds: readonly string[],
): Pick<Drawn, 'pictures'> | undefined {
  const { anonymised, includePictures } = style
  const asked = useKeptEqual({ project, interviewIds, anonymised, includePictures })
  const [drawn, setDrawn] = useState<Drawn>()
  // biome-ignore lint/correctness/useExhaustiveDependencies: all that they depend on is asked for.
  useEffect(() => {
    if (!asked.includePictures) return
    let isWanted = true
    const take = (pictures: ExportPictures | undefined) => {
      if (isWanted) setDrawn({ asked, pictures })
    }
    // Without them, the rest of the document can still be seen.
    picturesOf(asked.interviewIds).then(take, () => take(undefined))
    return () => {
      isWanted = false
    }
  }, [asked])
  if (!includePictures) return { pictures: undefined }
  return drawn?.asked === asked ? drawn : undefined
}
