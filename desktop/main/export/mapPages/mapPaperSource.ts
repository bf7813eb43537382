import type { MapPaperSource, MapRequest, PaperMap } from '../../../shared/paper/paper'
import { namesState } from '../../../shared/pseudonyms/pseudonymise'
import { exportTextFilter, type TextFilter } from '../../analysis/coding/exportAnnotations'
import { getProjectMeta } from '../../store/projects'
import { labelWithNames, titledLabel } from '../exportNames'
import { interviewLabel } from '../interviewLabel'
import { groupMap } from './groupMap'
import type { MapContent } from './mapContent'
import { personalMap } from './personalMap'
import { reflexiveMap } from './reflexiveMap'

type ReadMap = (
  projectId: string,
  filter: TextFilter,
  transcriptId: string,
) => MapContent | Promise<MapContent>

const MAPS: Record<PaperMap, ReadMap> = {
  'ipa-personal': personalMap,
  'ipa-group': groupMap,
  reflexive: reflexiveMap,
}

/** The words of a map's cards and themes, for pages to cut out and for the map as it is arranged. */
export async function mapPaperSource(
  projectId: string,
  request: MapRequest,
): Promise<MapPaperSource> {
  const { map, transcriptId = '' } = request
  if (!Object.hasOwn(MAPS, map)) throw new Error('That map is not one Kelpwick prints.')
  const anonymised = request.anonymised === true
  const filter = exportTextFilter(projectId, { anonymised })
  const { study_title, title } = getProjectMeta(projectId)
  return {
    map,
    label: mapPagesLabel(projectId, request),
    study: filter(study_title.trim() || title.trim()),
    names: namesState(anonymised),
    anonymised,
    ...(await MAPS[map](projectId, filter, transcriptId)),
  }
}

/** What the file of the pages is called. */
export const mapPagesLabel = (projectId: string, request: MapRequest): string =>
  labelWithNames(mapLabel(projectId, request), request.anonymised)

function mapLabel(projectId: string, { map, transcriptId, anonymised }: MapRequest): string {
  if (map === 'ipa-group') return 'Group themes map pages'
  if (map === 'reflexive') return 'Themes map pages'
  if (map !== 'ipa-personal' || !transcriptId) return 'Map pages'
  return titledLabel(interviewLabel(projectId, transcriptId, anonymised), 'map pages')
}
