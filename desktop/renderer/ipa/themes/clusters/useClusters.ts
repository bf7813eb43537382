import { useState } from 'react'
import { moveInArrangement } from '../../../../shared/ipa/arrangeStatements'
import type { ArrangementGroup, CaseArrangement } from '../../../../shared/ipa/caseArrangements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { changeById } from '../../../../shared/plain/changeById'
import { api } from '../../../frame/api'
import { useDesk } from '../../StudioDesk'
import { arrangementKey, arrangementSaves } from '../linking/arrangementSaves'
import { changeLinks } from '../linking/changeLinks'
import type { CaseWork } from '../useCaseWork'
import { newArrangement } from './arrangements'
import { useSavedArrangements } from './useSavedArrangements'

export type Clusters = ReturnType<typeof useClusters>

/**
 * Statements sorted by the way, before anything becomes a theme. While links to themes change nothing is sorted, as
 * statements may get other keys.
 */
export function useClusters(work: CaseWork) {
  const { desk, open, statements } = work
  const projectId = desk.project.id
  const transcriptId = open.meta.id
  const reading = useSavedArrangements(projectId, transcriptId)
  const arrangements = reading.value ?? []
  const [shownId, setShown] = useState('')
  const [ticked, setTicked] = useState<readonly string[]>([])
  const [reviewed, review] = useState('')
  const isLocked = useDesk(desk, ({ isLinking, isRestoring }) => isLinking || isRestoring)
  const shown = arrangements.find(({ id }) => id === shownId) ?? arrangements[0]

  function save(arrangement: CaseArrangement) {
    if (isLocked) return
    arrangementSaves.queue(arrangementKey(projectId, arrangement), { projectId, arrangement })
    review('')
  }
  function show(id: string) {
    setShown(id)
    setTicked([])
    review('')
  }
  return {
    work,
    arrangements,
    /** Whether they have been read, or why they can't be. */
    reading,
    shown,
    show,
    isLocked,
    /** Keys of statements, in the order in which they were ticked. */
    ticked,
    tick: (key: string, isTicked: boolean) =>
      setTicked([...ticked.filter((other) => other !== key), ...(isTicked ? [key] : [])]),
    letGo: () => setTicked([]),
    /** Id of the cluster that is about to become a theme; empty for none. */
    reviewed,
    review,
    change: (patch: Partial<CaseArrangement>) => shown && save({ ...shown, ...patch }),
    changeCluster: (id: string, patch: Partial<ArrangementGroup>) =>
      shown && save({ ...shown, groups: changeById(shown.groups, id, () => patch) }),

    start(copied?: CaseArrangement) {
      const name = `Clustering ${arrangements.length + 1}`
      const arrangement = newArrangement(transcriptId, name, copied)
      save(arrangement)
      show(arrangement.id)
    },
    /** Moves statements to a cluster, by its id, "aside", or back among those "available". */
    move(target: string, keys = ticked) {
      if (!shown || keys.length === 0) return
      save(moveInArrangement(shown, keys, target))
      setTicked([])
    },
    /** Answers the id of the new cluster. */
    clusterTicked(): string {
      const id = crypto.randomUUID()
      if (!shown) return id
      const groups = [...shown.groups, { id, name: '', statement_keys: [] }]
      save(moveInArrangement({ ...shown, groups }, ticked, id))
      setTicked([])
      return id
    },
    /** Makes a personal theme of a cluster. Fails with why it could not be done. */
    async adopt(clusterId: string): Promise<PersonalTheme | undefined> {
      const expected = Object.fromEntries(statements.map(({ key, pet }) => [key, pet]))
      const pet =
        shown &&
        (await changeLinks(desk, transcriptId, () =>
          api.ipaWorkspace.makePet(projectId, shown.id, clusterId, expected),
        ))
      if (pet) show(shown.id)
      return pet
    },
  }
}
