import type { CaseArrangement } from '../../../../shared/ipa/caseArrangements'

// How an arrangement changes; where statements go stands in `moveInArrangement`.

/** A new one, or a copy of another to try something else. */
export const newArrangement = (
  transcriptId: string,
  name: string,
  copied?: CaseArrangement,
): CaseArrangement => ({
  id: crypto.randomUUID(),
  transcript_id: transcriptId,
  name: copied ? (copied.name && `${copied.name} · alternative`) || 'Working layout' : name,
  groups: (copied?.groups ?? []).map((group) => ({ ...group, id: crypto.randomUUID() })),
  set_aside: copied?.set_aside ?? [],
  reasons: copied?.reasons ?? {},
  ...(copied?.canvas && { canvas: copied.canvas }),
  updated_at: new Date().toISOString(),
})

/** All statements that have a place. */
export const placedKeys = ({ groups, set_aside }: CaseArrangement): string[] => [
  ...groups.flatMap(({ statement_keys }) => statement_keys),
  ...set_aside,
]

export const clusterName = (name: string, index: number): string => name || `Cluster ${index + 1}`
