/*
 * Opens one comparison for reading and writing: its name, the two accounts side by side, then the
 * memo, question, scope and options. Text goes to the road through write as it changes, and
 * archiving is an awaited act whose success is reported to the parent. ComparisonDesk looks up
 * both accounts and tells ComparisonWriting whether either is archived, which decides about the
 * warning and about restoring.
 */
import { useState } from 'react'
import type {
  NarrativeAccountRecord,
  NarrativeComparisonRecord,
} from '../../../../shared/analytic/analyticState'
import { comparedAccounts } from '../../../../shared/analytic/narrativeAccounts'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import fields from '../../../frame/controls/fields.module.css'
import { Notice } from '../../../frame/controls/Notice'
import { firstClick } from '../../../frame/firstClick'
import { Field } from '../../../studio/Field'
import { recordIn } from '../../../study/recordIn'
import type { NarrativeHost } from '../NarrativeHost'
import { AccountMaterial } from './AccountMaterial'
import styles from './ComparisonDesk.module.css'
import { ComparisonScope } from './ComparisonScope'
import { changeAccountComparison } from './comparisonChanges'
import { NarrativeAlignment } from './NarrativeAlignment'

interface ComparisonDeskProps {
  host: NarrativeHost
  accounts: readonly NarrativeAccountRecord[]
  quote: DrawPassage
  comparison: NarrativeComparisonRecord
  /** The list follows the comparison to where that has gone. */
  onArchived: (archived: boolean) => void
}

/** Two accounts as they are told, and what is written about them together. */
export function ComparisonDesk(props: ComparisonDeskProps) {
  const { host, accounts, quote, comparison } = props
  // Without episodeIds the comparison is about the whole accounts, and no alignment is drawn.
  const { id, leftAccountId, rightAccountId, title, archived, episodeIds = [] } = comparison
  // May be undefined when the account is gone. The pair is still drawn from both places, so a
  // missing first account leaves a notice on its own side and the second one doesn't move over.
  const first = recordIn(accounts, leftAccountId)
  const second = recordIn(accounts, rightAccountId)
  return (
    <div className={styles.desk}>
      <Field
        rows={1}
        label="Comparison name (optional)"
        placeholder={comparedAccounts(accounts, comparison)}
        value={title}
        change={(title) => write(host, id, { title })}
      />
      {archived && <p className={fields.hint}>Archived comparison</p>}
      {first && second && episodeIds.length > 0 && (
        <NarrativeAlignment accounts={[first, second]} episodeIds={episodeIds} />
      )}
      <div className={styles.pair}>
        {[first, second].map((account, side) => (
          <section
            // biome-ignore lint/suspicious/noArrayIndexKey: a side is known by its place alone.
            key={side}
            aria-label={side === 0 ? 'First narrative account' : 'Second narrative account'}
            className={styles.side}
          >
            <h3 className={styles.label}>{side === 0 ? 'First account' : 'Second account'}</h3>
            {account ? (
              <AccountMaterial host={host} account={account} quote={quote} />
            ) : (
              <Notice tone="danger">
                This account is unavailable. The comparison memo has been kept.
              </Notice>
            )}
          </section>
        ))}
      </div>
      <ComparisonWriting {...props} isUnavailable={Boolean(first?.archived || second?.archived)} />
    </div>
  )
}

/**
 * The one way by which name, memo and question are stored. Just the fields handed over are
 * returned as the change, so writing the memo doesn't send along a title from an earlier render.
 */
const write = (
  { road }: NarrativeHost,
  comparisonId: string,
  fields: Partial<NarrativeComparisonRecord>,
): void =>
  road.edit(
    changeAccountComparison(comparisonId, () => fields),
    { label: 'Write narrative comparison' },
  )

/**
 * Everything below the two accounts. Here isUnavailable means that an account is archived; one
 * that can't be found doesn't set it, and has its own notice above.
 */
function ComparisonWriting(props: ComparisonDeskProps & { isUnavailable: boolean }) {
  const { host, accounts, comparison, isUnavailable, onArchived } = props
  // A record without archived counts as in use, and one without episodeIds as being about the
  // whole accounts.
  const { id, memo, question, archived = false, episodeIds = [] } = comparison
  const { act } = host.road
  // Settled when the desk is mounted, so the fold's open prop doesn't turn while the question is
  // typed or emptied. The parent keys the desk by comparison id, so another comparison settles it
  // anew.
  const [wasAsked] = useState(question !== '')
  // Turns the state round, either way. The button is disabled just for restoring while an account
  // is archived; archiving stays possible then, as the warning suggests.
  async function archive() {
    const label = archived ? 'Restore narrative comparison' : 'Archive narrative comparison'
    // Uses the same archived as the label, so the name of the step and what it does agree.
    const turn = changeAccountComparison(id, () => ({ archived: !archived }))
    // The list switches after the change has been stored. When it is refused, the list stays where
    // the comparison still is.
    if (await act(label, turn)) onArchived(!archived)
  }
  return (
    <>
      {isUnavailable && (
        <Notice tone="warn">
          An account is archived. Restore it or archive this comparison before exporting.
        </Notice>
      )}
      <div data-memo="">
        <Field
          prose
          label="Comparison memo"
          placeholder="What do you notice across these accounts, keeping each telling in its context?"
          value={memo}
          change={(memo) => write(host, id, { memo })}
        />
      </div>
      <Fold title="Question to pursue" open={wasAsked}>
        <Field
          hidesLabel
          label="Question to pursue"
          placeholder="What would you return to, listen for or explore further?"
          value={question}
          change={(question) => write(host, id, { question })}
        />
      </Fold>
      <Fold
        title={`Episodes this comparison is about${episodeIds.length > 0 ? ` (${episodeIds.length})` : ''}`}
      >
        <ComparisonScope host={host} accounts={accounts} comparison={comparison} />
      </Fold>
      <Fold title="Comparison options">
        <p className={fields.hint}>
          Archiving keeps this memo and its account links. Archived comparisons are omitted from
          analysis exports.
        </p>
        <button
          type="button"
          className={buttons.button}
          disabled={archived && isUnavailable}
          onClick={firstClick(archive)}
        >
          {archived ? 'Restore comparison' : 'Archive comparison'}
        </button>
      </Fold>
    </>
  )
}
