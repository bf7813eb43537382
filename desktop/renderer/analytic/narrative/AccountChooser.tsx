import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { ArchivedBox } from '../../studio/ArchivedBox'
import outline from '../../studio/findings/FindingsOutline.module.css'
import { NameForm } from '../../studio/NameForm'
import pane from '../../studio/pane.module.css'
import { useArchived } from '../../studio/useArchived'
import { recordIn } from '../../study/recordIn'
import { newAccount } from './accountChanges'
import { InterviewChoice } from './InterviewChoice'
import type { NarrativeHost } from './NarrativeHost'
import type { AccountOutline } from './useNarrativePassages'

interface AccountChooserProps {
  host: NarrativeHost
  accounts: readonly AccountOutline[]
}

/** The accounts of the study, one of them in hand, and the way to begin another. */
export function AccountChooser({ host, accounts }: AccountChooserProps) {
  const { project, road, selected, select, caseId, chooseCase } = host
  const list = useArchived(accounts, recordIn(accounts, selected)?.archived)

  async function create(name: string): Promise<boolean> {
    if (!caseId) {
      road.fail(new Error('Add an interview before creating an account.'))
      return false
    }
    const isMade = host.create(newAccount(name, caseId))
    list.showArchived(false)
    return isMade
  }
  function showArchived(shows: boolean) {
    list.showArchived(shows)
    select(accounts.find(({ archived }) => archived === shows)?.id ?? '')
  }

  return (
    <section aria-label="Narrative accounts" className={pane.library}>
      <h2>
        Accounts <span className={text.quiet}>{list.current.length}</span>
      </h2>
      <NameForm label="New account name" placeholder="Name this account" isPrimary onAdd={create}>
        <InterviewChoice
          label="Interview for new account"
          interviews={project.transcripts}
          value={caseId}
          onChoose={chooseCase}
        />
      </NameForm>
      {list.shown.map(({ id, name }) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === selected}
          className={outline.part}
          onClick={() => select(id)}
        >
          <span className={text.twoLines}>{name}</span>
        </button>
      ))}
      <ArchivedBox label="Archived accounts" list={{ ...list, showArchived }} />
      <TopControl />
    </section>
  )
}
