import type { OutputPathReply, ProblemReply } from '../../../bridge/replies'
import type { MapPaperSource, MapRequest } from '../../../shared/paper/paper'
import { api } from '../../frame/api'
import { saveBeforeExport } from '../../frame/saving/unsavedWork'
import { loadPaperFaces } from '../document/paperFace'
import type { PageList } from '../ScaledPage'
import { inOrder } from '../sheets/inOrder'
import { withPaper } from '../withPaper'

/** What a map has to print, with all that was changed on it, once its words can be measured. */
export async function readMap(
  projectId: string,
  request: MapRequest,
): Promise<MapPaperSource | ProblemReply> {
  await saveBeforeExport(projectId)
  const [source] = await Promise.all([api.paper.map(projectId, request), loadPaperFaces()])
  return source
}

const allOf = ({ count, draw }: PageList) => inOrder([...Array(count).keys()], draw)

/** Writes pages made of a map into the study's folder of exports. */
export const saveMapPdf = (
  projectId: string,
  request: MapRequest,
  pages: PageList,
  label: string,
): Promise<OutputPathReply> =>
  withPaper(
    () => allOf(pages),
    label,
    () => api.paper.savePdf(projectId, request),
  )

export async function printMap(
  projectId: string,
  pages: PageList,
  label: string,
): Promise<'printed' | 'cancelled'> {
  const { result } = await withPaper(
    () => allOf(pages),
    label,
    () => api.paper.print(projectId),
  )
  return result
}
