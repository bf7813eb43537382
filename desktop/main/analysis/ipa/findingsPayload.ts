/*
 * Gathers the themes of an IPA study with their quotations into the sections of a findings
 * document. The text filter is made first, because the extracts, the study and the themes to show
 * are all fetched with it. These are bundled into one set of findings, from which either a single
 * case or the whole study is laid out. Both layouts find a theme's evidence by its name and fill
 * their sections through the same helper.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import type {
  AnalysisDocPayload,
  AnalysisSection,
  LabelledText,
} from '../../../shared/export/documentPayloads'
import type { DataFileOptions } from '../../../shared/export/exportStyle'
import type { GroupTheme, IpaStore, PersonalTheme } from '../../../shared/ipa/ipaThemes'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { shownStudy } from '../../export/interviewLabel'
import { exportAnnotations, exportTextFilter, type TextFilter } from '../coding/exportAnnotations'
import type { ResolvedQuotation } from '../coding/sourceEvidence'
import { distinctNames } from '../studio/distinctNames'
import { subthemeSummaries } from './groupThemesPayload'
import { evidenceForPet } from './petEvidence'
import { themesToShow } from './themesToShow'

/**
 * The themes and groups of the store together with all that the layouts need, so they read nothing
 * from the project themselves.
 */
interface Findings extends IpaStore {
  study: ProjectDetail
  filter: TextFilter
  extracts: readonly ResolvedQuotation[]
}

/** The findings of one interview or, without one, of the whole study. */
export async function buildAnalysisDocPayload(
  projectId: string,
  transcriptId: string | null | undefined,
  options: DataFileOptions | null | undefined,
): Promise<AnalysisDocPayload> {
  const filter = exportTextFilter(projectId, options)
  // An extract without a personal theme has no place in either layout. An empty interview id
  // counts as none, here as in the choice of layout below, so the two agree.
  const isWanted = ({ pet, transcript_id }: Annotation) =>
    Boolean(pet) && (!transcriptId || transcript_id === transcriptId)
  const extracts = await exportAnnotations(projectId, filter, isWanted)
  const study = shownStudy(projectId, filter.pseudonymises)
  const findings = { ...themesToShow(projectId, filter), study, filter, extracts }
  return transcriptId ? caseFindings(transcriptId, findings) : studyFindings(findings)
}

function caseFindings(transcriptId: string, findings: Findings): AnalysisDocPayload {
  const { study, filter, extracts } = findings
  // A theme belongs to the interview it names. One that names none goes by the first extract
  // linked to it, and as the extracts here come only from the wanted interview, it appears once a
  // statement there uses it. With neither, it is left out.
  const pets = findings.pets.filter((pet) => {
    const firstUse = extracts.find((extract) => extract.pet === pet.name)
    return (pet.transcript_id || firstUse?.transcript_id) === transcriptId
  })
  // May find nothing if the interview has left the study; `whoseInterview` is then given
  // undefined.
  const interview = study.transcripts.find(({ id }) => id === transcriptId)
  const participant = filter(whoseInterview(interview))
  return {
    title: filter(study.title),
    subtitle: `Case analysis: ${participant}. Personal Experiential Themes with their experiential statements and verbatim quotes.`,
    sections: pets.map((pet) =>
      section({
        kicker: 'Personal Experiential Theme',
        heading: filter(pet.name),
        meta: pet.get && `Grouped under Group Experiential Theme: ${filter(pet.get)}`,
        notes: written(filter, ['Summary', pet.summary], ['Memo', pet.memo]),
        evidence: evidenceForPet(extracts, pet.name),
      }),
    ),
  }
}

/**
 * One section for each group theme, in stored order, then one for personal themes that have no
 * group. The overview lists the group themes only.
 */
function studyFindings(findings: Findings): AnalysisDocPayload {
  const { study, filter, pets, gets } = findings
  // Personal themes point to their group by its name, so membership is worked out by comparing
  // names, not ids.
  const membersOf = (get: GroupTheme) => pets.filter((pet) => pet.get === get.name)
  const ungrouped = pets.filter((pet) => !pet.get)
  const sections = gets.map((get) => groupSection(get, membersOf(get), findings))
  // Without this condition a study with everything grouped would end in a heading with nothing
  // under it.
  if (ungrouped.length > 0) {
    const heading = 'Personal Experiential Themes not yet grouped'
    sections.push(section({ heading, themes: themeBlocks(ungrouped, findings) }))
  }
  return {
    title: filter(study.title),
    subtitle:
      'Findings: Group Experiential Themes, subthemes, Personal Experiential Themes, experiential statements and verbatim quotes.',
    overview: gets.map((get) => ({
      name: filter(get.name),
      participants: distinctNames(
        membersOf(get).map((pet) => filter(pet.participant_pseudonym)),
      ).sort(),
      pets: membersOf(get).map((pet) => filter(pet.name)),
      subthemes: subthemeSummaries(get, filter),
      notes: [],
    })),
    sections,
  }
}

function groupSection(
  get: GroupTheme,
  members: readonly PersonalTheme[],
  findings: Findings,
): AnalysisSection {
  const { filter } = findings
  // Several themes of one participant count once: members from P2, P1 and P2 give "P1, P2".
  const participants = distinctNames(members.map((pet) => pet.participant_pseudonym)).sort()
  // A group without members gives an empty string, which also keeps the label from being printed
  // without names.
  const names = participants.map(filter).join(', ')
  return section({
    kicker: 'Group Experiential Theme',
    heading: filter(get.name),
    meta: names && `Contributing participants: ${names}`,
    notes: written(
      filter,
      ['Convergence', get.convergence_notes],
      ['Divergence', get.divergence_notes],
      ['Group memo', get.memo],
    ),
    subthemes: subthemeSummaries(get, filter),
    themes: themeBlocks(members, findings),
  })
}

/**
 * The given parts are spread last and so replace the empty defaults; callers name only what their
 * section has.
 */
const section = (parts: AnalysisSection): AnalysisSection => ({
  kicker: '',
  meta: '',
  notes: [],
  subthemes: [],
  evidence: [],
  themes: [],
  ...parts,
})

/**
 * Name, participant and summary are filtered here, but the evidence is sought by the theme's name
 * as it stands in the findings, since the extracts are matched on that name.
 */
const themeBlocks = (pets: readonly PersonalTheme[], { filter, extracts }: Findings) =>
  pets.map((pet) => ({
    name: filter(pet.name),
    participant: filter(pet.participant_pseudonym),
    summary: filter(pet.summary),
    evidence: evidenceForPet(extracts, pet.name),
  }))

/** The notes that say something. */
const written = (
  filter: TextFilter,
  ...notes: [label: string, text: string | undefined][]
): LabelledText[] => notes.flatMap(([label, text]) => (text ? [[label, filter(text)]] : []))
