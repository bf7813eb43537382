/*
 * Builds the export sections of a narrative analysis, and the names by which its episodes and
 * comparisons are shown. `narrativeParts` gives current comparisons, then current accounts with
 * their voice notes and episodes, then archived accounts that a current one was revised from. A
 * current comparison about an archived account stops the export, as does a current account whose
 * interview is gone. Because sections are yielded one by one, such a refusal can come after others
 * have been handed over.
 */
import type { AnalyticState, NarrativeAccountRecord } from '../../../shared/analytic/analyticState'
import {
  accountComparisonName,
  narrativeEpisodes,
} from '../../../shared/analytic/narrativeAccounts'
import type { AnalysisSection, LabelledText } from '../../../shared/export/documentPayloads'
import { byId } from '../../../shared/plain/byId'
import { refuseWithWay } from '../../requests/refuseWithWay'
import { namesOf } from '../studio/namesOf'
import { assert } from '../studio/recordChecks'
import { type AnalyticDocument, interviewTitles, named, section } from './analyticDocument'

/** "Leaving in Ann’s account" */
export const episodeNames = (state: AnalyticState) =>
  new Map(
    narrativeEpisodes(state).map(({ account, episode }) => [
      episode.id,
      { name: `${episode.name} in ${account.name}` },
    ]),
  )

/**
 * A state without `narrativeComparisons` counts as having none.
 */
export const accountComparisonNames = ({ accounts, narrativeComparisons = [] }: AnalyticState) =>
  named(narrativeComparisons, (comparison) => accountComparisonName(accounts, comparison))

/** Comparisons first, then each account whole, with its episodes in the order told. */
export function* narrativeParts(document: AnalyticDocument): Generator<AnalysisSection> {
  yield* comparedAccounts(document)
  const { accounts } = document.state
  for (const account of accounts) if (!account.archived) yield* accountSections(document, account)
  for (const earlier of accounts) {
    const successor = accounts.find(
      ({ archived, priorAccountIds }) => !archived && priorAccountIds?.includes(earlier.id),
    )
    // An archived account appears only if a current one lists it among its prior accounts. If B
    // was revised from A and C from B, and C is current but lists only B, then B gets a section
    // and A gets none.
    if (!earlier.archived || !successor) continue
    yield section(document, `Earlier account: ${earlier.name}`, [
      ['Revised into', successor.name],
      ...accountNotes(earlier),
    ])
  }
}

const accountNotes = ({
  context,
  voice,
  interpretation,
}: NarrativeAccountRecord): LabelledText[] => [
  ['Context', context],
  ['Voice and audience', voice],
  ['Interpretation', interpretation],
]

function* comparedAccounts(document: AnalyticDocument): Generator<AnalysisSection> {
  const { state } = document
  const accounts = byId(state.accounts)
  const names = accountComparisonNames(state)
  const episodes = episodeNames(state)
  for (const comparison of state.narrativeComparisons ?? []) {
    if (comparison.archived) continue
    const sides = [comparison.leftAccountId, comparison.rightAccountId]
    // One archived side is enough to refuse. If both are archived, the message names the left one.
    const archived = sides.map((id) => accounts.get(id)).find((account) => account?.archived)
    if (archived) {
      refuseWithWay(
        `The comparison “${names.get(comparison.id)?.name}” is about the archived account “${archived.name}”. Restore the account or archive the comparison before exporting.`,
        {
          label: 'Open comparison',
          address: `studio?phase=explore&comparison=${comparison.id}`,
        },
      )
    }
    // The defaults turn an account that can't be found into an empty text, so the note keeps its
    // place.
    const [first = '', second = ''] = sides.map((id) => accounts.get(id)?.name)
    yield section(document, namesOf([comparison.id], names, ''), [
      ['First account', first],
      ['Second account', second],
      [
        'Episodes this comparison is about',
        namesOf(comparison.episodeIds, episodes, 'Unavailable episode'),
      ],
      ['Comparison memo', comparison.memo],
      ['Question to pursue', comparison.question],
      ['Source context', 'The complete current accounts and their source-linked episodes follow.'],
    ])
  }
}

function* accountSections(
  document: AnalyticDocument,
  account: NarrativeAccountRecord,
): Generator<AnalysisSection> {
  const { study, extracts, readInterview } = document
  const { name, transcriptIds, episodes } = account
  const interviews = byId(study.transcripts)
  // This comes before the reading below, so a missing interview is refused with a message that
  // says what to do about it.
  assert(
    transcriptIds.every((id) => interviews.has(id)),
    'An account has a missing interview. Restore or review that source before exporting.',
  )
  // What is read isn't used here. Each interview of the account is still gone through before its
  // sections are yielded.
  transcriptIds.forEach(readInterview)
  // Numbers follow the stored order of the episodes, counted from 1: “1. Leaving, 2. Coming back”.
  const order = episodes.map((episode, index) => `${index + 1}. ${episode.name}`)
  yield section(document, name, [
    ['Interviews', interviewTitles(document, transcriptIds)],
    ...accountNotes(account),
    ['Episode order', order.join(', ')],
  ])
  // Voice notes are chosen by interview and not by episode, so two accounts that share an
  // interview both show them. Notes of blanks alone are left out.
  const voiceNotes = [...extracts.values()].filter(
    ({ note_kind, note_text, transcript_id }) =>
      note_kind === 'voice' && note_text.trim() && transcriptIds.includes(transcript_id),
  )
  if (voiceNotes.length > 0) {
    // Notes and evidence come from the same list, so the first note belongs to the first extract
    // and so on.
    yield section(
      document,
      `${name} / Voice and telling`,
      voiceNotes.map(({ note_text }) => ['Voice note', note_text]),
      voiceNotes.map(({ id }) => id),
    )
  }
  // The episode's name is renamed because `name` is already the account's, and the heading needs
  // both.
  for (const { name: episode, when, interpretation, evidenceIds } of episodes) {
    const notes: LabelledText[] = [
      ['Narrated time', when],
      ['Interpretation', interpretation],
    ]
    yield section(document, `${name} / ${episode}`, notes, evidenceIds)
  }
}
