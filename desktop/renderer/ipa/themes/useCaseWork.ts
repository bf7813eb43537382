import { useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { type CaseStatement, caseStatements } from '../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { extractsIn } from '../../coding/extractsWith'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { useIpaThemes } from '../../study/useStored'
import type { StudioDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'

/** What personal themes are made of: one interview, its statements, and the themes that there are. */
export interface CaseWork {
  desk: StudioDesk
  open: OpenInterview
  /** What the participant is called. */
  participant: string
  /** In the order in which they were said. */
  statements: readonly CaseStatement[]
  /** Of this interview alone. */
  passages: readonly Annotation[]
  pets: readonly PersonalTheme[]
  /** Shows the words behind a statement among those around them. */
  showSource: (statement: CaseStatement, isPlayed?: boolean) => void
}

const NONE: readonly never[] = []

export function useCaseWork(
  desk: StudioDesk,
  open: OpenInterview,
  showSource: CaseWork['showSource'],
): CaseWork {
  const { meta, words, annotations } = open
  const all = useIpaThemes(desk.project.id).value?.pets ?? NONE
  const passages = useKeptEqual(extractsIn(annotations, meta.id))
  const statements = useKeptEqual(useMemo(() => caseStatements(words, passages), [words, passages]))
  const pets = useMemo(() => petsOfCase(all, passages, meta.id), [all, passages, meta.id])
  const participant = whoseInterview(meta)
  return useMemo(
    () => ({ desk, open, participant, statements, passages, pets, showSource }),
    [desk, open, participant, statements, passages, pets, showSource],
  )
}

/** An older theme without an interview is one of each that names it. */
function petsOfCase(
  pets: readonly PersonalTheme[],
  passages: readonly Annotation[],
  transcriptId: string,
): PersonalTheme[] {
  const named = new Set(passages.map(({ pet }) => pet))
  return pets.filter(({ transcript_id, name }) =>
    transcript_id ? transcript_id === transcriptId : named.has(name),
  )
}
