import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { type CaseStatement, caseStatements } from '../../../shared/ipa/caseStatements'
import type { IpaStore, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { amongOthers, whoseInterview } from '../../../shared/speakers/whoseInterview'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import type { TranscriptDocument } from '../../../shared/transcript/transcriptDocument'
import { extractsIn, extractsOfPet } from '../../coding/extractsWith'
import { useAnnotations, useIpaThemes } from '../../study/useStored'
import { type InterviewTexts, useInterviewTexts } from '../../transcript/useInterviewTexts'
import type { MapCase, MapContent } from './MapContent'

/** The themes of a study, at once, and the statements of each interview as soon as it has been read. */
export function useGroupContent(project: ProjectDetail): {
  /** None until the themes have been read. */
  content?: MapContent
  /** Why an interview could not be read. */
  error?: string
} {
  const { id, transcripts } = project
  const themes = useIpaThemes(id).value
  const annotations = useAnnotations(id).value
  const { texts, error } = useInterviewTexts(
    id,
    transcripts.map((interview) => interview.id),
  )
  const content = useMemo(
    () => (themes && annotations ? contentOf(project, themes, annotations, texts) : undefined),
    [project, themes, annotations, texts],
  )
  return { content, error }
}

function contentOf(
  project: ProjectDetail,
  { pets, gets }: IpaStore,
  annotations: readonly Annotation[],
  texts: InterviewTexts['texts'],
): MapContent {
  const owners = new Map(pets.map((pet) => [pet, ownerOf(pet, annotations)]))
  const cases = project.transcripts.map((interview): MapCase => {
    const { id, audio_file_id } = interview
    const words = texts[id]
    return {
      id,
      participant: whoseInterview(amongOthers(interview, project.transcripts)),
      words,
      audioId: audio_file_id ?? '',
      statements: words ? statementsOf(words, extractsIn(annotations, id)) : [],
      pets: pets.filter((pet) => owners.get(pet) === id),
    }
  })
  return { cases, pets, gets }
}

type Found = readonly [extracts: readonly Annotation[], statements: readonly CaseStatement[]]
const found = new WeakMap<TranscriptDocument, Found>()

/** Interviews come in one after the other: those before aren't gone through again for each. */
function statementsOf(words: TranscriptDocument, extracts: readonly Annotation[]) {
  const [before, known] = found.get(words) ?? []
  if (known && before === extracts) return known
  const statements = caseStatements(words, extracts)
  found.set(words, [extracts, statements])
  return statements
}

/** The interview of a personal theme: its own, else the only one that names it; empty for none. */
function ownerOf({ transcript_id, name }: PersonalTheme, annotations: readonly Annotation[]) {
  if (transcript_id) return transcript_id
  const [only = '', another] = new Set(
    extractsOfPet(annotations, name).map((extract) => extract.transcript_id),
  )
  return another ? '' : only
}
