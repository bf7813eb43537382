import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { Field } from '../../../studio/Field'
import { NameForm } from '../../../studio/NameForm'
import { useDraft } from '../../../studio/useWorkspace'
import { editAccount } from '../accountChanges'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import styles from './AccountContent.module.css'
import { AccountInterviews } from './AccountInterviews'
import { AccountOptions } from './AccountOptions'
import { EpisodeRow } from './EpisodeRow'
import type { AccountDesk } from './useAccountDesk'

interface AccountContentProps {
  host: NarrativeHost
  desk: AccountDesk
  row: DrawPassage
  account: AccountOutline
}

/** All there is to an account, in its open card. */
export function AccountContent({ host, desk, row, account }: AccountContentProps) {
  const { selected } = host
  const { id, name, archived, episodes } = account
  return (
    <>
      <AccountFields host={host} accountId={id} />
      <AccountInterviews host={host} account={account} />
      <section aria-label="Episodes" className={styles.episodes}>
        <header>
          <h4>Episodes</h4>
          <p className={text.small}>Your arrangement, with the original telling kept intact</p>
        </header>
        {id === selected && (
          <NameForm
            label="New episode name"
            placeholder="Name an episode"
            add="Add episode"
            onAdd={(name) => desk.addEpisode(id, name)}
          />
        )}
        {episodes.length > 0 ? (
          <ol>
            {episodes.map((episode, at) => (
              <EpisodeRow key={episode.id} {...{ host, desk, row, account, episode, at }} />
            ))}
          </ol>
        ) : (
          <p className={fields.hint}>Name an episode, or start one from a passage on the left.</p>
        )}
      </section>
      {!archived && (
        <button
          type="button"
          aria-label={`Compare this account: ${name}`}
          className={`${buttons.button} ${styles.action}`}
          onClick={() => host.compare(id)}
        >
          Compare this account
        </button>
      )}
      <AccountOptions host={host} desk={desk} account={account} />
    </>
  )
}

/** Drawn again with every letter, and nothing else of the card is. */
function AccountFields({ host, accountId }: { host: NarrativeHost; accountId: string }) {
  const account = useDraft(host.road.controller, ({ accounts }) =>
    accounts.find(({ id }) => id === accountId),
  )
  if (!account) return null
  const write = (name: 'name' | 'context' | 'voice') => ({
    value: account[name],
    change: (text: string) => editAccount(host.road, accountId, { [name]: text }),
  })
  return (
    <>
      <Field label="Account name" rows={1} {...write('name')} />
      <Field
        label="Context of the account"
        placeholder="Place the account in its personal, social and interview context."
        {...write('context')}
      />
      <Field
        label="Voice, audience and telling"
        placeholder="How is this story told, to whom, and within what interaction?"
        {...write('voice')}
      />
    </>
  )
}
