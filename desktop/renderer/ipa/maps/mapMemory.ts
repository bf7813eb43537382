import { read, readStrings, safeWrite } from '../../frame/pageStorage'

/** How a map was left. Nodes go by their ids, empty for none. */
export interface KeptView {
  /** Every theme shows its statements. */
  readonly showsAll: boolean
  /** What is unfolded and in view. */
  readonly branch: string
  /** What the panel tells of: the branch, or a statement on it. */
  readonly selected: string
  /** What was folded and unfolded by hand. */
  readonly collapsed: readonly string[]
  readonly opened: readonly string[]
}

export interface MapMemory {
  read: () => KeptView
  keep: (view: KeptView) => void
}

/** Keeps how the map of an interview was left, or without an interview that of the whole study. */
export function mapMemory(projectId: string, caseId: string): MapMemory {
  const place = caseId ? `${projectId}:${caseId}` : projectId
  const key = (what: string) => `kw-${caseId ? 'case' : 'group'}-map-${what}:${place}`
  const folded = key('collapsed')
  let last: KeptView | undefined

  function readView(): KeptView {
    const selected = read(key('selected'))
    // By now a statement may hang somewhere else: it shows on the branch that was open around it.
    const isBranch = selected !== '' && !selected.startsWith('es:')
    const branch = isBranch ? selected : read(key('branch'))
    last = {
      showsAll: read(key('level')) === 'all',
      ...(caseId ? onCase(selected) : { branch, selected }),
      collapsed: readStrings(folded),
      opened: readStrings(`${folded}:open`),
    }
    return last
  }
  function keep(view: KeptView): void {
    const { showsAll, branch, selected, collapsed, opened } = view
    if (showsAll !== last?.showsAll) {
      safeWrite(key('level'), showsAll ? 'all' : caseId ? 'pets' : 'themes')
    }
    if (branch !== last?.branch) safeWrite(key(caseId ? 'selected' : 'branch'), branch)
    if (!caseId && selected !== last?.selected) safeWrite(key('selected'), selected)
    if (collapsed !== last?.collapsed) safeWrite(folded, JSON.stringify(collapsed))
    if (opened !== last?.opened) safeWrite(`${folded}:open`, JSON.stringify(opened))
    last = view
  }
  return { read: readView, keep }
}

/** "case" once stood for the participant. */
function onCase(kept: string): Pick<KeptView, 'branch' | 'selected'> {
  const branch = kept === 'case' ? '' : kept
  return { branch, selected: branch }
}
