import {
  ANALYTIC_FILE,
  ANNOTATIONS_FILE,
  type AnalysisFileName,
  ARRANGEMENTS_FILE,
  AUDIT_TRAIL_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  FRAMEWORK_FILE,
  IPA_FILE,
  REFLEXIVE_FILE,
  STUDIO_NOTES_FILE,
  STUDY_CONTEXT_FILE,
  SUPERVISION_FILE,
  THEMES_FILE,
  TODOS_FILE,
} from '../../shared/study/analysisFileNames'
import type { Place } from './idPlaces'
import {
  type FindUses,
  neverUsed,
  usedInDiary,
  usedInNotes,
  usedInThemes,
} from './uses/interviewUses'
import { usedExtracts } from './uses/usedExtracts'
import { usedInAnalytic } from './uses/usedInAnalytic'
import { usedInFramework } from './uses/usedInFramework'
import { usedInReflexive } from './uses/usedInReflexive'

/** What a file of the analysis folder holds of the study's interviews. */
interface AnalysisFile {
  /** Where it names them. In a copy of the study they have new ids; a deleted one leaves the file here. */
  interviews: readonly Place[]
  /** Where it names extracts, and records of its own, that can go together with an interview. */
  records: readonly Place[]
  /** What keeps an interview from being deleted. */
  uses: FindUses
  /** Whether it repeats their titles: its records and writing follow a new one, its lines lose that of a deleted interview. */
  titles: 'in records' | 'in writing' | 'in lines' | 'nowhere'
}

const WITHOUT_INTERVIEWS: AnalysisFile = {
  interviews: [],
  records: [],
  uses: neverUsed,
  titles: 'nowhere',
}

/** In the order in which a refusal to delete an interview looks through them. */
export const ANALYSIS_FILES: Record<AnalysisFileName, AnalysisFile> = {
  [ANALYTIC_FILE]: {
    interviews: [
      'accounts.*.transcriptIds.+',
      'comparisons.*.transcriptIds.*',
      'familiarisation.keys',
    ],
    records: [
      'categories.*.evidenceIds.*',
      'comparisons.*.leftId',
      'comparisons.*.rightId',
      'units.keys',
      'accounts.*.priorAccountIds.*',
      'accounts.*.episodes.*.evidenceIds.+',
      'narrativeComparisons.*.leftAccountId',
      'narrativeComparisons.*.rightAccountId',
      'narrativeComparisons.*.episodeIds.*',
      'findingsSections.*.evidenceIds.*',
      'findingsSections.*.quotationPositions.keys',
      'findingsSections.*.comparisonIds.*',
      'findingsSections.*.accountIds.*',
      'findingsSections.*.episodeIds.*',
    ],
    uses: usedInAnalytic,
    titles: 'nowhere',
  },
  [ANNOTATIONS_FILE]: {
    interviews: ['*.transcript_id'],
    records: [],
    uses: usedExtracts,
    titles: 'in records',
  },
  [IPA_FILE]: {
    interviews: ['pets.*.transcript_id'],
    records: ['gets.*.subthemes.*.pet_names.*'],
    uses: usedInThemes,
    titles: 'nowhere',
  },
  [FRAMEWORK_FILE]: {
    interviews: [
      'cells.keys',
      'caseGroups.*.transcriptIds.+',
      'comparisons.*.caseIds.+',
      'findingsSections.*.cellLinks.*.caseId',
      'familiarisation.keys',
    ],
    records: [
      'cells.*.*.evidenceIds.*',
      'caseGroups.*.annotationIds.+',
      'findingsSections.*.evidenceIds.*',
      'findingsSections.*.comparisonIds.*',
    ],
    uses: usedInFramework,
    titles: 'in writing',
  },
  [REFLEXIVE_FILE]: {
    interviews: ['familiarisation.keys'],
    records: [
      'themes.*.evidenceIds.*',
      'themes.*.linkedEvidenceIds.*',
      'themes.*.commentary.keys',
      'themes.*.evidenceNotes.keys',
      'themes.*.quotationPositions.keys',
    ],
    uses: usedInReflexive,
    titles: 'nowhere',
  },
  [DIARY_FILE]: {
    interviews: ['*.transcript_id'],
    records: ['*.links.*.ref'],
    uses: usedInDiary,
    titles: 'nowhere',
  },
  [STUDIO_NOTES_FILE]: {
    interviews: ['keys'],
    records: [],
    uses: usedInNotes,
    titles: 'nowhere',
  },
  [ARRANGEMENTS_FILE]: {
    interviews: ['*.transcript_id'],
    records: [],
    uses: neverUsed,
    titles: 'nowhere',
  },
  [AUDIT_TRAIL_FILE]: { interviews: [], records: [], uses: neverUsed, titles: 'in lines' },
  [CODEBOOK_FILE]: WITHOUT_INTERVIEWS,
  [THEMES_FILE]: WITHOUT_INTERVIEWS,
  [TODOS_FILE]: WITHOUT_INTERVIEWS,
  [SUPERVISION_FILE]: WITHOUT_INTERVIEWS,
  [STUDY_CONTEXT_FILE]: WITHOUT_INTERVIEWS,
}

export const isAnalysisFile = (file: string): file is AnalysisFileName =>
  Object.hasOwn(ANALYSIS_FILES, file)

/** What a file says of interviews; nothing when it is none of the analysis. */
export const analysisFile = (file: string): AnalysisFile =>
  isAnalysisFile(file) ? ANALYSIS_FILES[file] : WITHOUT_INTERVIEWS

export const analysisFileNames = Object.keys(ANALYSIS_FILES) as AnalysisFileName[]
