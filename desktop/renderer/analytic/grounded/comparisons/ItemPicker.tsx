/*
 * Lets one side of a comparison be filled: it shows the picked item with a way to change it, or
 * else a searchable list of incidents or categories. The picked item belongs to the parent and is
 * reported through `onPick`; the kind, search words and page are kept here. `offer` turns the
 * material into light entries, the search narrows them, and the list asks an entry for its text
 * when it is described. An item held by the other side is left out.
 */
import { type RefObject, useDeferredValue, useMemo, useRef, useState } from 'react'
import type { ComparisonKind } from '../../../../shared/analytic/analyticState'
import type { ComparisonSide } from '../../../../shared/analytic/groundedComparisons'
import { inUse } from '../../../../shared/coding/codeCategories'
import type { Code } from '../../../../shared/coding/codes'
import { isOffered } from '../../../../shared/coding/isAnalysed'
import { finder } from '../../../../shared/plain/finder'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Toggles } from '../../../frame/controls/Toggles'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { type Choice, ChoiceList } from '../../../studio/ChoiceList'
import { recordIn } from '../../../study/recordIn'
import { useCodes } from '../../../study/useStored'
import styles from './GroundedComparisons.module.css'
import { ItemMaterial } from './ItemMaterial'
import type { GroundedMaterial } from './useGroundedMaterial'

interface ItemPickerProps {
  projectId: string
  side: 'First' | 'Second'
  item: ComparisonSide | undefined
  /** What the other side holds: it isn't offered here. */
  other: ComparisonSide | undefined
  onPick: (item: ComparisonSide | undefined) => void
  material: GroundedMaterial
  quote: DrawPassage
  openCategory: (categoryId: string) => void
  /**
   * Given when the parent wants to move the focus into this search; otherwise the picker uses a
   * ref of its own.
   */
  search?: RefObject<HTMLInputElement | null>
}

/**
 * Typed as a record over the kinds, like the table below, so a new kind won't compile until both
 * have an entry for it.
 */
const KINDS: Record<ComparisonKind, string> = { incident: 'Incidents', category: 'Categories' }

const WORDS: Record<ComparisonKind, { placeholder: string; none: string }> = {
  incident: {
    placeholder: 'Find a passage, interview or code',
    none: 'Code another source passage to make it available here.',
  },
  category: {
    placeholder: 'Find a category',
    none: 'Create another category in Develop categories to compare it here.',
  },
}

/** Chooses what stands on one side of a comparison. */
export function ItemPicker(props: ItemPickerProps) {
  const { side, item, other, onPick, material, quote, openCategory } = props
  // Only the starting value. The kind can be switched freely while nothing is picked.
  const [kind, setKind] = useState<ComparisonKind>(item?.kind ?? 'incident')
  const [words, setWords] = useState('')
  const [page, setPage] = useState(0)
  // Made even when a ref is passed in, because hooks have to run in the same order on each render.
  const own = useRef<HTMLInputElement>(null)
  const search = props.search ?? own
  const focusSoon = useFocusSoon()
  const steady = useSteadyFocus<HTMLElement>('first')
  const codes = useCodes(props.projectId).value
  // The field shows each letter at once while the filtering may lag behind, so typing stays smooth
  // over a long list.
  const wanted = useDeferredValue(words)
  // Kept apart from the search below, so that typing filters the entries without making them
  // again.
  const offered = useMemo(() => offer(kind, material, codes), [kind, material, codes])
  const found = useMemo(() => {
    const isFound = finder(wanted)
    // Kind and id must both match for an entry to be held back, so an incident isn't hidden by a
    // category that happens to have the same id. The text is built only if there is something to
    // look for and the entry wasn't already ruled out.
    return offered.filter(
      ({ id, searched }) =>
        !(other?.kind === kind && other.id === id) && (!wanted.trim() || isFound(searched())),
    )
  }, [offered, other, kind, wanted])

  function change() {
    // The item may have come from the parent after the first render, with another kind than the
    // one set here. Taking its kind over opens the list it came from. The search field appears
    // only once the item has gone, which is why the focus follows later.
    if (item) setKind(item.kind)
    onPick(undefined)
    focusSoon(() => search.current)
  }

  return (
    <section aria-label={`${side} item picker`} className={styles.item} {...steady}>
      <header className={styles.head}>
        <h3>{side} item</h3>
        {item && (
          <button type="button" className={buttons.quiet} onClick={change}>
            Change
          </button>
        )}
      </header>
      {item ? (
        <ItemMaterial {...{ item, material, quote, openCategory }} />
      ) : (
        <>
          <Toggles
            label={`${side} material type`}
            names={KINDS}
            value={kind}
            onChoose={(kind) => {
              // Words and page belong to the list being left; kept, they could make the other one
              // look empty.
              setKind(kind)
              setWords('')
              setPage(0)
            }}
          />
          <ChoiceList
            label={`${side} items`}
            search={{
              label: `Find ${side.toLowerCase()} ${kind}`,
              placeholder: WORDS[kind].placeholder,
              value: words,
              change: setWords,
              ref: search,
            }}
            items={found}
            describe={({ choice }) => choice()}
            onChoose={({ id }) => onPick({ kind, id })}
            page={page}
            onPage={setPage}
            none={words.trim() ? 'No matches. Try another word.' : WORDS[kind].none}
          />
        </>
      )}
    </section>
  )
}

/** One of thousands: its words are put together only when they are looked for or shown. */
interface Offered {
  /**
   * Unique within one kind only; `onPick` adds the kind to make it a full side.
   */
  id: string
  searched: () => string
  choice: () => Choice
}

function offer(
  kind: ComparisonKind,
  { categories, annotations }: GroundedMaterial,
  codes: readonly Code[] | undefined,
): Offered[] {
  if (kind === 'category') {
    // Categories out of use aren't offered for a new comparison, though one already picked is
    // still shown.
    return inUse(categories).map(({ id, name, definition, properties, dimensions }) => ({
      id,
      searched: () => [name, definition, properties, dimensions].join(' '),
      choice: () => ({ id, name, text: definition || 'No definition yet' }),
    }))
  }
  // Gathered from all categories, before any are left out, so evidence of one no longer in use
  // counts as well.
  const chosen = new Set(categories.flatMap(({ evidenceIds }) => evidenceIds))
  // An extract that wouldn't be offered by itself is still listed if some category has chosen it
  // as evidence.
  const incidents = annotations.filter((extract) => isOffered(extract) || chosen.has(extract.id))
  return incidents.map(({ id, quote, transcript_title, code_ids }) => ({
    id,
    // Code names are looked up when the search runs. A quotation "cold tea" from Interview 1 with
    // the code Tea is searched as "cold tea Interview 1 Tea". A code that isn't found adds an
    // empty piece.
    searched: () =>
      [quote, transcript_title, ...code_ids.map((id) => recordIn(codes, id)?.name)].join(' '),
    choice: () => ({
      id,
      name: transcript_title || 'Interview',
      text: `“${quote}”`,
      isSaid: true,
    }),
  }))
}
