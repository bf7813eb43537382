import { useEffect, useState } from 'react'
import type { ExportPictures } from '../../shared/export/exportStyle'
import { useKeptEqual } from '../frame/useKeptEqual'
import type { ExportDesk } from './useExportDesk'

/** The pictures for a document that is shown. Until they are made, it is shown without any. */
export function usePreviewPictures(
  { project, style, picturesOf }: ExportDesk,
  interviewIds: readonly string[],
): ExportPictures | undefined {
  const { anonymised, includePictures } = style
  const asked = useKeptEqual({ project, interviewIds, anonymised, includePictures })
  const [drawn, setDrawn] = useState<{ asked: object; pictures: ExportPictures | undefined }>()
  // biome-ignore lint/correctness/useExhaustiveDependencies: all that they depend on is asked for.
  useEffect(() => {
    let isWanted = true
    picturesOf(asked.interviewIds).then(
      (pictures) => isWanted && setDrawn({ asked, pictures }),
      // The rest of the document can still be seen.
      () => undefined,
    )
    return () => {
      isWanted = false
    }
  }, [asked])
  return drawn?.asked === asked ? drawn.pictures : undefined
}
