import type { ExportPictures } from '../../shared/export/exportStyle'
import { pngFromDataUrl } from '../store/pngFromDataUrl'

/** Whose pictures a document may show, and the names beside which they stand. */
export interface DocumentPeople {
  participants: { transcriptId: string; names: string[] }[]
  interviewerLabels: string[]
}

type Pictures = Partial<ExportPictures> | null | undefined

/** By name. Whoever comes first keeps a name that others share, and what is no picture is left out. */
export function picturesByName<Picture>(
  pictures: Pictures,
  { participants, interviewerLabels }: DocumentPeople,
  take: (dataUrl: unknown) => Picture | undefined,
): Record<string, Picture> {
  const byName = new Map<string, Picture>()
  const give = (names: readonly string[], dataUrl: unknown) => {
    const free = names.filter((name) => name && !byName.has(name))
    const picture = free.length > 0 ? take(dataUrl) : undefined
    if (picture !== undefined) for (const name of free) byName.set(name, picture)
  }
  for (const { transcriptId, names } of participants) {
    give(names, pictures?.participants?.[transcriptId])
  }
  give(interviewerLabels, pictures?.interviewer)
  return Object.fromEntries(byName)
}

/** For pages in the window, which draw the pictures as they were sent. */
export const pictureUrls = (pictures: Pictures, people: DocumentPeople): Record<string, string> =>
  picturesByName(pictures, people, (url) => (pngFromDataUrl(url) ? String(url) : undefined))
