/*
 * Lets one side of a new comparison be filled: with nothing chosen it offers a searchable list,
 * and with an account chosen it shows that account's material and a way back. The choice belongs
 * to the parent and comes in as value, while the search and the page are kept here. Choosing and
 * changing both go through onChoose, and the next render swaps the list for the material or back.
 */
import { useRef, useState } from 'react'
import type { NarrativeAccountRecord } from '../../../../shared/analytic/analyticState'
import { countOf } from '../../../../shared/plain/countOf'
import { finder } from '../../../../shared/plain/finder'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { ChoiceList } from '../../../studio/ChoiceList'
import { recordIn } from '../../../study/recordIn'
import type { NarrativeHost } from '../NarrativeHost'
import { AccountMaterial } from './AccountMaterial'
import styles from './ComparisonDesk.module.css'

interface AccountPickerProps {
  /**
   * Used in the headings and, in lower case, in the name of the search field, which tells the two
   * pickers apart for a screen reader.
   */
  label: 'First' | 'Second'
  host: NarrativeHost
  /** Those that can be chosen. */
  accounts: readonly NarrativeAccountRecord[]
  quote: DrawPassage
  /** Id of the chosen account; empty for none. */
  value: string
  onChoose: (accountId: string) => void
}

/** One side of a comparison to be: the account that was chosen, or those to choose from. */
export function AccountPicker(props: AccountPickerProps) {
  const { label, host, accounts, quote, value, onChoose } = props
  // Search and page outlast a choice as long as the picker is mounted, so Change leads back to the
  // list as it was left.
  const [search, setSearch] = useState('')
  const [page, setPage] = useState(0)
  const field = useRef<HTMLInputElement>(null)
  const focusSoon = useFocusSoon()
  const steady = useSteadyFocus<HTMLElement>('first')
  // An id that isn't among the accounts counts as no choice, and the list is shown.
  const chosen = recordIn(accounts, value)

  // Serves both the search and the facts under each name. An interview that can't be found keeps
  // its place, so two links with the second one gone read as “Title, Unavailable interview”.
  const titlesOf = ({ transcriptIds }: NarrativeAccountRecord) =>
    transcriptIds
      .map((id) => recordIn(host.project.transcripts, id)?.title || 'Unavailable interview')
      .join(', ')
  const isFound = finder(search)
  const found = accounts.filter((account) => {
    const { name, context, voice, interpretation } = account
    // Episode names aren't part of the search, although the number of episodes is shown.
    return isFound(name, context, voice, interpretation, titlesOf(account))
  })

  return (
    <section aria-label={`${label} account picker`} className={styles.side} {...steady}>
      <header className={styles.label}>
        <h3>{label} account</h3>
        {chosen && (
          <button
            type="button"
            className={buttons.quiet}
            onClick={() => {
              // An empty id is how a choice is taken back.
              onChoose('')
              // The search field isn't there while an account is shown, so the ref is read later,
              // once the list has been drawn again.
              focusSoon(() => field.current)
            }}
          >
            Change
          </button>
        )}
      </header>
      {chosen ? (
        <AccountMaterial host={host} account={chosen} quote={quote} />
      ) : (
        <ChoiceList
          search={{
            label: `Find ${label.toLowerCase()} account`,
            placeholder: 'Find an account',
            value: search,
            change: setSearch,
            ref: field,
          }}
          items={found}
          describe={(account) => ({
            id: account.id,
            name: account.name,
            facts: [`${titlesOf(account)} · ${countOf(account.episodes.length, 'episode')}`],
            text: account.context || 'No context written yet',
          })}
          onChoose={({ id }) => onChoose(id)}
          page={page}
          onPage={setPage}
          label={`${label} accounts`}
          none={search ? 'No accounts match.' : 'No other active accounts available.'}
        />
      )}
    </section>
  )
}
