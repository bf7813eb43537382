/*
 * Lists the study's codes beside the text, to be searched, ordered and opened. They pass through
 * three steps: archived ones are dropped and the rest sorted, the search narrows them by name, and
 * useRowsInReach gives the rows to draw. The search lives in the pane's state, the order in a kept
 * setting. Each row is given its passages from the coded extracts and a total from all extracts.
 */
import { useMemo } from 'react'
import type { Code } from '../../../../shared/coding/codes'
import { finder } from '../../../../shared/plain/finder'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import { Toggles } from '../../../frame/controls/Toggles'
import text from '../../../frame/controls/text.module.css'
import { useKept } from '../../../frame/useKept'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { recordIn } from '../../../study/recordIn'
import { extractsWith } from '../../extractsWith'
import type { Used } from '../codeUse'
import { useReader } from '../useReader'
import styles from './CodeBank.module.css'
import { CodeBankRow } from './CodeBankRow'
import type { RtaProps } from './RtaProps'

const ORDERS = { recent: 'Recent', here: 'Here', name: 'A–Z' }
type Order = keyof typeof ORDERS

/**
 * What was kept comes back as a plain string. 'name' stays 'name', while something unknown such as
 * 'oldest' becomes 'recent'.
 */
const toOrder = (kept: string): Order => (kept === 'here' || kept === 'name' ? kept : 'recent')

/** The study's codes beside the text. Each shows where it stands in it. */
export function CodeBank({ used, ...reader }: RtaProps & { used: Used }) {
  const { pane, material, rta, look } = reader
  const { codes, extracts, coded } = material
  const [order, setOrder] = useKept('kw-rta-code-order', toOrder)
  const search = useReader(pane, (state) => state.bankSearch)
  // Sorting works in place, but on the new array that filter returns, so the codes of the material
  // keep their own order. The search is not among the dependencies: typing in it sorts nothing
  // anew.
  const ordered = useMemo(
    () =>
      codes
        .filter(({ id }) => !rta.archivedCodeIds.includes(id))
        .sort((one, other) => inOrder(order, used, one, other)),
    [codes, rta.archivedCodeIds, order, used],
  )
  const isFound = finder(search)
  const found = ordered.filter(({ name }) => isFound(name))
  const { rows, end } = useRowsInReach(found)
  const steady = useSteadyFocus<HTMLElement>()
  return (
    <section className={styles.bank} {...steady}>
      <h2 className={text.forSpeech}>Codes</h2>
      <div className={styles.tools}>
        <Toggles label="Order codes" names={ORDERS} value={order} onChoose={setOrder} />
        <button
          type="button"
          className={buttons.quiet}
          onClick={() => {
            // The code that was open may have been deleted, or undone.
            const code = recordIn(ordered, pane.get().openCode) ?? ordered[0]
            // An archived code is not in the ordered list either, so the first code of the current
            // order takes its place. The search has no say in this, and without any code the id is
            // empty.
            rta.openCollection(code?.id ?? '')
          }}
        >
          Manage
        </button>
      </div>
      <input
        type="search"
        aria-label="Find a reading code"
        placeholder="Find a code"
        className={fields.field}
        value={search}
        onChange={({ target }) => pane.set({ bankSearch: target.value })}
      />
      <ul className={styles.codes}>
        {rows.map((code) => (
          <CodeBankRow
            key={code.id}
            pane={pane}
            code={code}
            colour={look.tones.ofCode(code.id)}
            isFresh={look.isFresh}
            linked={extractsWith(coded, code.id)}
            total={extractsWith(extracts, code.id).length}
          />
        ))}
      </ul>
      {end}
      {found.length === 0 && (
        <p className={text.small}>
          {codes.length === 0 ? 'Select words to create your first code.' : 'No codes match.'}
        </p>
      )}
    </section>
  )
}

/** As the codes were used when the interview was opened, so that they stay where they are while it is coded. */
function inOrder(order: Order, { recency, inSource }: Used, one: Code, other: Code): number {
  // A code with no recorded use counts as 0 and so falls behind those with a positive time.
  const time = ({ id }: Code) => recency.get(id) ?? 0
  const isHere = ({ id }: Code) => Number(inSource.has(id))
  // Each comparison is reached only when the one before gives 0. Under 'here', if only the other
  // code is in this interview, 1 - 0 = 1 puts it first. If both are or neither is, the later use
  // decides, then the name. 'recent' starts at the use, and 'name' gives 0 twice and goes straight
  // to the alphabet.
  return (
    (order === 'here' ? isHere(other) - isHere(one) : 0) ||
    (order === 'name' ? 0 : time(other) - time(one)) ||
    one.name.localeCompare(other.name)
  )
}
