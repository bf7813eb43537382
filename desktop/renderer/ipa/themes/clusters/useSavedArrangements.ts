/*
 * Lays arrangements whose saves are still pending over the stored ones, so that readers see an
 * edit before it is stored. A counter in this module goes up with each notice from the save queue,
 * and the hook merges again when the counter or the stored list changes.
 */
import { useMemo, useSyncExternalStore } from 'react'
import type { CaseArrangement } from '../../../../shared/ipa/caseArrangements'
import { useArrangements } from '../../../study/useStored'
import { arrangementKey, arrangementSaves } from '../linking/arrangementSaves'

/**
 * Serves as the snapshot for React: a number that stays equal between notices, which a newly built
 * list of pending saves would not.
 */
let changes = 0
arrangementSaves.subscribe(() => {
  changes += 1
})

/** How the statements of an interview are sorted: as it is stored, with whatever still waits to be. */
export function useSavedArrangements(projectId: string, transcriptId: string) {
  const { value: stored, error, reload } = useArrangements(projectId, transcriptId)
  const change = useSyncExternalStore(arrangementSaves.subscribe, () => changes)
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of what waits counts.
  const value = useMemo(
    () => stored && withUnsaved(stored, projectId, transcriptId),
    [stored, projectId, transcriptId, change],
  )
  return { value, error, reload }
}

function withUnsaved(
  stored: readonly CaseArrangement[],
  projectId: string,
  transcriptId: string,
): readonly CaseArrangement[] {
  // Made without an arrangement's id to get what the keys of one interview have in common. This
  // relies on arrangementKey putting that id last.
  const start = arrangementKey(projectId, { transcript_id: transcriptId, id: '' })
  const keys = arrangementSaves.keys().filter((key) => key.startsWith(start))
  const unsaved = new Map(
    keys.flatMap((key) => {
      // A key without a pending arrangement is passed over, which leaves the stored one in force.
      const { arrangement } = arrangementSaves.peek(key) ?? {}
      return arrangement ? [[arrangement.id, arrangement] as const] : []
    }),
  )
  // Pending versions keep the position of the stored ones, and new arrangements follow: stored A,
  // B with pending B2, C gives A, B2, C. The order matters because useClusters shows the first
  // when none is chosen.
  const known = stored.map((arrangement) => unsaved.get(arrangement.id) ?? arrangement)
  const ids = new Set(stored.map(({ id }) => id))
  return [...known, ...[...unsaved.values()].filter(({ id }) => !ids.has(id))]
}
