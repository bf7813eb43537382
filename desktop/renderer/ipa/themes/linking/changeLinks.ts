import type { ExpectedLinks, StatementMove } from '../../../../shared/ipa/caseArrangements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { api } from '../../../frame/api'
import { stored } from '../../../study/stored'
import type { StudioDesk } from '../../StudioDesk'
import { storeArrangements } from './arrangementSaves'

/**
 * Changes what belongs to personal themes, one change after the other. Each is under way until the page shows what is
 * stored then.
 */
export async function whileLinking<Reply>(
  desk: StudioDesk,
  change: () => Promise<Reply>,
): Promise<Reply> {
  const { id } = desk.project
  desk.set({ isLinking: true })
  try {
    return await desk.links.run(async () => {
      const reply = await change()
      await Promise.allSettled([stored.annotations.latest(id), stored.ipaThemes.latest(id)])
      return reply
    })
  } finally {
    const isLinking = desk.links.isBusy
    if (!isLinking) desk.keysNow.clear()
    desk.set({ isLinking })
  }
}

/**
 * Links statements of an interview to other personal themes. Arrangements that wait are stored before that, as a
 * statement that its turn kept gets another key on the way: written later, they would bring the old one back.
 */
export const changeLinks = <Reply>(
  desk: StudioDesk,
  transcriptId: string,
  send: (projectId: string) => Promise<Reply>,
): Promise<Reply> =>
  whileLinking(desk, async () => {
    const { id } = desk.project
    await storeArrangements(id)
    const reply = await desk.inTurn(() => send(id))
    await Promise.allSettled([stored.arrangements.latest(id, transcriptId)])
    return reply
  })

/** Answers the moves that were made, with the keys that the statements have now. */
export const moveStatements = (
  desk: StudioDesk,
  transcriptId: string,
  moves: StatementMove[],
): Promise<StatementMove[]> =>
  changeLinks(desk, transcriptId, async (id) => {
    const { keysNow } = desk
    const wanted = moves.filter(({ from, to }) => from !== to)
    const sent = wanted.map((move) => ({ ...move, key: keysNow.get(move.key) ?? move.key }))
    const moved = await api.ipaWorkspace.moveStatements(id, transcriptId, sent)
    // One that its turn kept can be moved on before the page knows its new key.
    for (const [at, { key }] of wanted.entries()) keysNow.set(key, moved[at]?.key ?? key)
    return moved
  })

/** Makes a personal theme of statements, given the themes that they were seen in. */
export const createPet = (
  desk: StudioDesk,
  transcriptId: string,
  name: string,
  expected: ExpectedLinks,
): Promise<PersonalTheme> =>
  changeLinks(desk, transcriptId, (id) =>
    api.ipaWorkspace.createPet(id, transcriptId, name, expected),
  )
