import type { annotations } from '../../../bridge/catalogue/annotations'
import type { Annotation, AnnotationPatch, NewAnnotation } from '../../../shared/coding/annotations'
import { knownTime } from '../../../shared/coding/knownTime'
import { WITHOUT_NOTE } from '../../../shared/notes/noteChanges'
import {
  ANNOTATIONS_FILE,
  CODEBOOK_FILE,
  IPA_FILE,
  THEMES_FILE,
} from '../../../shared/study/analysisFileNames'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import { getTranscriptMeta } from '../../store/interviews'
import type { StepOptions } from '../../store/recordStep'
import { layOver } from '../../store/storedRecords'
import { isPassageInUse } from '../../store/uses/isPassageInUse'
import { readIpa } from '../ipa/ipaThemes'
import { addLabel, changeLabel, removeLabel } from './annotationLabels'
import {
  addAnnotation,
  annotationCountsByTranscript,
  findAnnotation,
  listAnnotations,
  removeAnnotation,
  updateAnnotation,
} from './annotations'
import { listCodes } from './codes'
import { sourceEvidenceReader, sourceReader } from './sourceEvidence'
import { listThemes } from './themes'

export const annotationsRequests: Handlers<typeof annotations> = {
  list: (_request, projectId) => [...listAnnotations(projectId)],
  add: (_request, projectId, input) =>
    change(
      projectId,
      addLabel(input),
      [ANNOTATIONS_FILE],
      (study) => addAnnotation(study, timed(withTurn(projectId, input))),
      { follows: madeForIt(projectId, input) },
    ),
  update(_request, projectId, annotationId, patch) {
    const stored = findAnnotation(projectId, annotationId)
    const placed = movesQuotation(patch) ? relocate(projectId, stored, patch) : patch
    return change(
      projectId,
      changeLabel(patch, stored?.note_kind),
      [ANNOTATIONS_FILE],
      (study) => updateAnnotation(study, annotationId, placed),
      { follows: madeForIt(projectId, patch) },
    )
  },
  takeOutOfBank(_request, projectId, annotationIds) {
    const patch = { in_quote_bank: false }
    return change(projectId, changeLabel(patch, undefined), [ANNOTATIONS_FILE], (study) =>
      annotationIds.map((id) => updateAnnotation(study, id, patch)),
    )
  },
  remove(_request, projectId, annotationId) {
    const stored = findAnnotation(projectId, annotationId)
    const isInUse = stored && isPassageInUse(projectId, annotationId)
    return change(projectId, removeLabel(stored?.note_kind), [ANNOTATIONS_FILE], (study) => {
      if (isInUse) return { ...OK, left: updateAnnotation(study, annotationId, WITHOUT_TEXT) }
      removeAnnotation(study, annotationId)
      return OK
    })
  },
  countsByTranscript: (_request, projectId) => annotationCountsByTranscript(projectId),
}

const WITHOUT_TEXT = { ...WITHOUT_NOTE, memo: '' }

/** Milliseconds between two requests for one thing that somebody does. */
const AT_ONCE = 3000

/** A code or theme that was made a moment ago, to be given to an extract, is taken back with that. */
function madeForIt(
  projectId: string,
  { code_ids = [], theme, pet }: AnnotationPatch,
): StepOptions['follows'] {
  const isNew = ({ created_at }: { created_at: string }) =>
    Date.now() - Date.parse(created_at) < AT_ONCE
  const isMade =
    code_ids.length > 0 &&
    listCodes(projectId).some((code) => code_ids.includes(code.id) && isNew(code))
  if (isMade) return { file: CODEBOOK_FILE, within: AT_ONCE }
  if (theme && listThemes(projectId).some((each) => each.name === theme && isNew(each)))
    return { file: THEMES_FILE, within: AT_ONCE }
  if (pet && readIpa(projectId).pets.some((each) => each.name === pet && isNew(each)))
    return { file: IPA_FILE, within: AT_ONCE }
  return undefined
}

/** Lines move: an extract that only knew its own would soon be looked for in another turn. */
function withTurn(projectId: string, input: NewAnnotation): NewAnnotation {
  if (input.segment_id) return input
  try {
    const turn = sourceReader(projectId)(input.transcript_id).findTurn(input)
    return turn ? { ...input, segment_id: turn.id } : input
  } catch {
    // An interview that can't be read just now is no reason to lose what was written about it.
    return input
  }
}

const timed = (input: NewAnnotation): NewAnnotation => ({
  ...input,
  timestamp: knownTime(getTranscriptMeta(input.transcript_id), input.timestamp),
})

const movesQuotation = (patch: AnnotationPatch): boolean =>
  [patch.quote, patch.quote_start, patch.quote_end, patch.segment_id, patch.transcript_id].some(
    (value) => value !== undefined,
  )

/** The patch with the place at which its words stand in the interview, whatever the page thought. */
function relocate(
  projectId: string,
  stored: Annotation | undefined,
  patch: AnnotationPatch,
): AnnotationPatch {
  if (!stored) throw new Error('The source quotation is no longer available.')
  const moved = layOver(stored, { ...patch, flags: stored.flags })
  const found = sourceEvidenceReader(projectId)(moved)
  const { segment_id, line_number, quote_start, quote_end, timestamp, speaker } = found
  return { ...patch, segment_id, line_number, quote_start, quote_end, timestamp, speaker }
}
