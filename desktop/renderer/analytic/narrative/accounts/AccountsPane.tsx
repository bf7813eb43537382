import { useState } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import type { DrawPassage } from '../../../coding/usePassages'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import fields from '../../../frame/controls/fields.module.css'
import { TopControl } from '../../../frame/controls/TopControl'
import text from '../../../frame/controls/text.module.css'
import { useRevealed } from '../../../frame/useRevealed'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { ArchivedBox } from '../../../studio/ArchivedBox'
import { NameForm } from '../../../studio/NameForm'
import pane from '../../../studio/pane.module.css'
import { useArchived } from '../../../studio/useArchived'
import { WorkCard } from '../../../studio/WorkCard'
import { recordIn } from '../../../study/recordIn'
import { InterviewChoice } from '../InterviewChoice'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'
import { AccountContent } from './AccountContent'
import type { AccountDesk } from './useAccountDesk'

interface AccountsPaneProps {
  host: NarrativeHost
  desk: AccountDesk
  row: DrawPassage
}

/** The accounts as cards, and the way to begin another. */
export function AccountsPane({ host, desk, row }: AccountsPaneProps) {
  const { accounts, current, message } = desk
  const list = useArchived(accounts, recordIn(accounts, host.selected)?.archived)
  const steady = useSteadyFocus<HTMLDivElement>('next')
  const [startId, setStartId] = useState(host.project.transcripts[0]?.id ?? '')
  return (
    <section aria-label="Accounts" className={pane.cards}>
      <header className={pane.head}>
        <h2>
          Accounts <span className={text.quiet}>{current.length}</span>
        </h2>
        <NameForm
          label="New account name"
          placeholder="Name an account"
          isPrimary
          onAdd={(name) => {
            const isMade = desk.create(name, startId)
            list.showArchived(false)
            return isMade
          }}
        >
          <InterviewChoice
            label="Interview this account starts from"
            interviews={host.project.transcripts}
            value={startId}
            onChoose={setStartId}
          />
        </NameForm>
        <Failure error={message} />
      </header>
      <div className={pane.scroller} {...steady}>
        {list.shown.map((account) => (
          <AccountCard key={account.id} host={host} desk={desk} row={row} account={account} />
        ))}
        {!list.showsArchived && current.length === 0 && (
          <p className={fields.hint}>
            Name your first account. An account can draw on several interviews, and its episodes
            keep the passages you marked.
          </p>
        )}
        <TopControl />
      </div>
      <ArchivedBox label="Archived accounts" list={list} />
    </section>
  )
}

function AccountCard(props: AccountsPaneProps & { account: AccountOutline }) {
  const { host, desk, account } = props
  const { id, name, archived, episodes, priorAccountIds } = account
  const { accounts, openCards, setOpenCards } = desk
  const isOpen = openCards.includes(id)
  const card = useRevealed<HTMLElement>(id === host.selected)
  const prior = priorAccountIds
    .map((priorId) => recordIn(accounts, priorId)?.name ?? 'an account since removed')
    .join(' · ')
  function takeInHand() {
    desk.take(id)
    host.chooseEpisode('')
  }
  return (
    <WorkCard
      ref={card}
      data-card={id}
      name={name}
      count={countOf(episodes.length, 'episode')}
      isOpen={isOpen}
      onToggle={() =>
        setOpenCards(isOpen ? openCards.filter((open) => open !== id) : [...openCards, id])
      }
      action={
        !archived &&
        id !== host.selected && (
          <button type="button" className={buttons.quiet} onClick={takeInHand}>
            Add passages here
          </button>
        )
      }
      facts={[prior && `Revised from ${prior}`]}
    >
      {isOpen && <AccountContent {...props} />}
    </WorkCard>
  )
}
