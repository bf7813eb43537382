/*
 * Joins the library of comparisons with a workspace that shows either the chosen comparison or the
 * form for a new one. Which of the two appears depends on whether chosenId finds a record, so an
 * empty id and one that is gone both lead to the form. Starting a comparison chooses it before the
 * store has answered and relies on that same rule to fall back when it is refused. Each choice is
 * also reported to the parent, which hands it back as remembered.
 */
import { useEffect, useRef, useState } from 'react'
import { inUse } from '../../../../shared/coding/codeCategories'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import findings from '../../../studio/findings/account.module.css'
import { useArchived } from '../../../studio/useArchived'
import { useDraft } from '../../../studio/useWorkspace'
import { recordIn } from '../../../study/recordIn'
import type { NarrativeHost } from '../NarrativeHost'
import { useNarrativePassages } from '../useNarrativePassages'
import { useAccountComparisons } from '../useNarrativeSources'
import { ComparisonDesk } from './ComparisonDesk'
import { ComparisonLibrary } from './ComparisonLibrary'
import { addAccountComparison, newAccountComparison } from './comparisonChanges'
import { type Sides, StartComparison } from './StartComparison'

interface NarrativeComparisonsProps {
  host: NarrativeHost
  /** The account to begin a new comparison with, if that was asked for. */
  start: string
  onStarted: () => void
  /** The comparison that was open last. */
  remembered: string
  onRemember: (comparisonId: string) => void
}

/** Two accounts side by side, each kept whole, with what is noticed across them. */
export function NarrativeComparisons(props: NarrativeComparisonsProps) {
  const { host, start, onStarted, remembered, onRemember } = props
  const { road } = host
  const { quote } = useNarrativePassages(host)
  const accounts = useDraft(road.controller, (draft) => draft.accounts)
  const comparisons = useAccountComparisons(road)
  const last = recordIn(comparisons, remembered)
  const list = useArchived(comparisons, last?.archived)
  // A request to start opens the form. Otherwise it is the remembered comparison, then the first
  // in use, and with neither of them the form again.
  const [chosenId, setChosenId] = useState(start ? '' : (last ?? list.current[0])?.id)
  const chosen = recordIn(comparisons, chosenId)

  // Gives an empty id for an account that is archived or gone, so a side isn't filled with one
  // that can't be chosen.
  const activeId = (id: string) => inUse(accounts).find((account) => account.id === id)?.id ?? ''
  // Kept here and not in the form, which is taken away while a comparison is shown. That is why
  // both accounts are still chosen after a refusal.
  const [sides, setSides] = useState<Sides>([activeId(start || host.selected), ''])
  const [search, setSearch] = useState('')
  const [page, setPage] = useState(0)
  const desk = useRef<HTMLElement>(null)
  const starter = useRef<HTMLButtonElement>(null)
  const focusSoon = useFocusSoon()
  useEffect(() => {
    // An empty start must not move the focus, as it would on an ordinary visit.
    if (!start) return
    // The button beside the account has gone with it.
    desk.current?.querySelector<HTMLElement>('[type="search"]')?.focus()
    // Tells the parent that the request has been met.
    onStarted()
  }, [start, onStarted])

  function choose(id: string) {
    setChosenId(id)
    onRemember(id)
  }
  // Begins from the account now selected in the host, with the second side empty, whatever was
  // chosen before.
  function begin() {
    choose('')
    setSides([activeId(host.selected), ''])
    focusSoon(() => desk.current?.querySelector<HTMLElement>('[type="search"]'))
  }
  async function compare() {
    // Made before it is stored, so its id is known and can be chosen without waiting.
    const comparison = newAccountComparison(...sides)
    const add = addAccountComparison(comparison)
    const isBegun = road.act('Start narrative account comparison', add)
    // At once: refused, it has gone again, and both accounts are still chosen.
    choose(comparison.id)
    // A search, a later page or the archived side could each keep the new comparison out of sight
    // in the library.
    setSearch('')
    setPage(0)
    list.showArchived(false)
    // The memo is drawn after the choice has taken effect, so it is looked up by a function. It is
    // found by the data-memo mark that ComparisonDesk puts around it.
    focusSoon(() => desk.current?.querySelector<HTMLElement>('[data-memo] textarea'))
    // The memo has gone, and the focus with it.
    if (!(await isBegun) && document.activeElement === document.body) starter.current?.focus()
  }

  return (
    <div data-fills="" className={findings.account}>
      <ComparisonLibrary
        {...{ accounts, list, search, page, chosenId }}
        onSearch={setSearch}
        onPage={setPage}
        onChoose={choose}
        onBegin={begin}
      />
      <section ref={desk} aria-label="Narrative comparison workspace" className={findings.scroller}>
        {chosen ? (
          <ComparisonDesk
            key={chosen.id}
            {...{ host, accounts, quote }}
            comparison={chosen}
            onArchived={list.showArchived}
          />
        ) : (
          <StartComparison
            {...{ host, accounts, quote, sides, starter }}
            onSides={setSides}
            onStart={compare}
          />
        )}
      </section>
    </div>
  )
}
