/*
 * Holds the state for building accounts and turns each step into a change sent through the road.
 * Account and episode in hand belong to the host; ticked passages, open cards and the message are
 * kept here. Adding and linking show their outcome before the store has answered and take it back
 * when refused, while revising waits for the answer first. What is picked is worked out on each
 * render from what was ticked, so the two can differ.
 */
import { useState } from 'react'
import { reviseNarrativeAccount } from '../../../../shared/analytic/narrativeAccounts'
import { inUse, isNameTaken, joinIds } from '../../../../shared/coding/codeCategories'
import { isWritingSince } from '../../../frame/takesTyping'
import { useFocusSoon } from '../../../frame/useFocusSoon'
import { cardOf } from '../../../studio/cardOf'
import { recordIn } from '../../../study/recordIn'
import { useAnnotations } from '../../../study/useStored'
import {
  changeAccount,
  changeEpisode,
  newAccount,
  newEpisode,
  revisedAccount,
} from '../accountChanges'
import type { NarrativeHost } from '../NarrativeHost'
import type { AccountOutline } from '../useNarrativePassages'

export type AccountDesk = ReturnType<typeof useAccountDesk>

/** What is picked and open while accounts are built, and the steps that lead from one to the next. */
export function useAccountDesk(host: NarrativeHost, accounts: readonly AccountOutline[]) {
  const { road, selected, select, episodeId, chooseEpisode } = host
  const [ticked, setPicked] = useState<string[]>([])
  const [message, setMessage] = useState('')
  const focusSoon = useFocusSoon()
  /** Those open since one was opened or closed by its name. Until then, that of the account in hand is. */
  const [opened, setOpenCards] = useState<string[]>()
  const openCards = opened ?? [selected]
  const [openEpisode, setOpenEpisode] = useState(episodeId)
  const current = inUse(accounts)
  const target = current.find(({ id }) => id === selected)
  const passages = useAnnotations(road.projectId).value
  // An undo can take away what was picked, and another account may not draw on its interview.
  const picked = ticked.filter((id) => {
    const passage = recordIn(passages, id)
    // Without an account in hand, a ticked passage counts as long as it exists. Ids left out here
    // stay in ticked, so they are picked again when an account that draws on their interview is
    // chosen.
    return passage && (target?.transcriptIds.includes(passage.transcript_id) ?? true)
  })
  const episode = target?.episodes.find(({ id }) => id === episodeId)

  const [shownEpisode, setShownEpisode] = useState(episodeId)
  // Setting state while rendering makes React render again before anything is painted, so the
  // episode opens along with the choice. An emptied episodeId leaves the last open episode as it
  // was.
  if (shownEpisode !== episodeId) {
    setShownEpisode(episodeId)
    if (episodeId) setOpenEpisode(episodeId)
  }
  function take(accountId: string) {
    select(accountId)
    // Another account drops the cards opened by hand, so openCards falls back to its card alone.
    // Taking the account already in hand keeps them.
    if (accountId !== selected) setOpenCards(undefined)
  }

  // Resolves to false with a message when the interview or the name won't do; otherwise the host's
  // own answer is passed on.
  async function create(name: string, transcriptId: string): Promise<boolean> {
    if (!transcriptId) {
      setMessage('Add an interview to this study before naming an account.')
      return false
    }
    // Checked against the whole list and not just current, so an account that inUse leaves out
    // still holds its name.
    if (isNameTaken(accounts, name)) {
      setMessage('That account already exists. Choose it to add passages.')
      return false
    }
    setMessage('')
    setOpenCards(undefined)
    return host.create(newAccount(name, transcriptId))
  }

  // Once stored, whatever was ticked at the call is unticked, even what wasn't in passageIds. With
  // p1 and p2 ticked at the call and p3 during the wait, p3 is left.
  async function addEpisode(
    accountId: string,
    name: string,
    passageIds: readonly string[] = [],
  ): Promise<boolean> {
    const added = newEpisode(name, passageIds)
    const add = changeAccount(accountId, ({ episodes }) => ({ episodes: [...episodes, added] }))
    const isStored = road.act('Add narrative episode', add)
    // Seen at once: what is linked next goes there.
    select(accountId)
    chooseEpisode(added.id)
    // In this closure episodeId is still the one from before the call, so a refusal goes back to
    // the episode that was chosen then.
    if (!(await isStored)) {
      // Unless another one has been chosen by then, in which something may be written.
      chooseEpisode((now) => (now === added.id ? episodeId : now))
      return false
    }
    // What is ticked meanwhile stays.
    setPicked((now) => now.filter((id) => !ticked.includes(id)))
    setMessage('')
    return true
  }

  /** To the episode in hand. */
  async function link(passageIds: readonly string[]) {
    // Both are needed, since the change is addressed by account id and episode id.
    if (!target || !episode) return
    const add = changeEpisode(target.id, episode.id, ({ evidenceIds }) => ({
      evidenceIds: joinIds(evidenceIds, passageIds),
    }))
    const isStored = road.act('Link passages to an episode', add)
    // Cleared before the store has answered; the last line puts the passages back if it refuses,
    // joined with those ticked during the wait.
    setPicked([])
    setOpenEpisode(episode.id)
    setMessage('')
    if (!(await isStored)) setPicked((now) => joinIds(passageIds, now))
  }

  // Puts one new account in the place of one or two others. An empty partnerId means that the
  // account is revised by itself.
  async function revise(accountId: string, name: string, partnerId: string) {
    const replaced = partnerId ? [accountId, partnerId] : [accountId]
    if (!name.trim() || isNameTaken(accounts, name, replaced)) {
      return setMessage('Give the revised account a name of its own.')
    }
    // Read from the controller at the time of the call, because the accounts handed to this hook
    // are outlines and the revision is made from the stored records.
    const stored = road.controller.get().accounts
    // Keeps the order of replaced, the account before its partner, and skips an id that has no
    // stored record.
    const revised = replaced.flatMap((id) => stored.find((account) => account.id === id) ?? [])
    const account = revisedAccount(name.trim(), revised)
    // Remembered before the wait, to tell afterwards whether someone has begun to write elsewhere.
    const before = document.activeElement
    const label = partnerId ? 'Revise two accounts into one' : 'Revise narrative account'
    if (!(await road.act(label, (state) => reviseNarrativeAccount(state, replaced, account)))) {
      return
    }
    setMessage('')
    // The revision is stored by now, but moving on would pull the focus away from what is being
    // written, so the selection stays too.
    if (isWritingSince(before)) return
    take(account.id)
    chooseEpisode('')
    // Looked up by a function because the card of the new account isn't drawn until after this has
    // run.
    focusSoon(() => cardOf(account.id)?.querySelector('button'), { preventScroll: true })
  }

  return {
    ...{ accounts, current, target, episode, picked, setPicked, message, setMessage },
    ...{ openCards, setOpenCards, openEpisode, setOpenEpisode },
    ...{ take, create, addEpisode, link, revise },
  }
}
