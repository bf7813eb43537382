import { useEffect, useState } from 'react'
import type { ExportPictures } from '../../shared/export/exportStyle'
import type { ProjectDetail } from '../../shared/study/projectRecords'
import { documentPictures } from './documentPictures'
import { ExportRuns } from './ExportRuns'
import { useExportStyle } from './useExportStyle'

/** What every document of a study is made with: its names, its look, and the interview in hand. */
export function useExportDesk(project: ProjectDetail, firstInterview: string | null) {
  const { id: projectId, transcripts } = project
  const [style, patchStyle] = useExportStyle(projectId)
  const [chosen, chooseInterview] = useState(firstInterview)
  const [scope, chooseScope] = useState(firstInterview ?? undefined)
  const [runs] = useState(() => new ExportRuns(projectId))
  useEffect(() => runs.open(), [runs])

  const { anonymised, includePictures, pictures: _sent, ...paperStyle } = style
  return {
    ...{ project, style, patchStyle, paperStyle, runs, chooseInterview, chooseScope },
    interview: transcripts.find(({ id }) => id === chosen) ?? transcripts[0],
    /** The interview that findings are of; none for the whole study. */
    scope: transcripts.find(({ id }) => id === scope)?.id,
    /** Of these interviews and of who interviewed; none while documents have no pictures. */
    picturesOf: async (interviewIds: readonly string[]): Promise<ExportPictures | undefined> =>
      includePictures ? documentPictures(project, interviewIds, anonymised) : undefined,
  }
}

export type ExportDesk = ReturnType<typeof useExportDesk>
