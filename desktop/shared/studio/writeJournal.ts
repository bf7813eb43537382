import type { FamiliarisationJournal } from './methodWorkspace'

type Journals = Readonly<Record<string, FamiliarisationJournal>>

const EMPTY: FamiliarisationJournal = { text: '', observations: [] }

/** Changes the journal under a key. One that has become empty goes: it would tie the study to its interview. */
export function writeJournal(
  journals: Journals,
  key: string,
  change: (journal: FamiliarisationJournal) => FamiliarisationJournal,
): Record<string, FamiliarisationJournal> {
  const { [key]: journal = EMPTY, ...others } = journals
  const written = change(journal)
  const isEmpty = written.text === '' && written.observations.length === 0
  return isEmpty ? others : { ...journals, [key]: written }
}
