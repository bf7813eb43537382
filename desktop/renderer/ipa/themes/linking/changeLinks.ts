import type { ExpectedLinks, StatementMove } from '../../../../shared/ipa/caseArrangements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { api } from '../../../frame/api'
import { stored } from '../../../study/stored'
import type { StudioDesk } from '../../StudioDesk'
import { storeArrangements } from './arrangementSaves'

/**
 * Changes which personal themes the statements of an interview belong to, one change at a time: a second one is
 * not begun, and answers nothing. Arrangements that wait are stored before it, as a statement that its turn kept gets
 * another key on the way: written later, they would bring the old one back.
 */
export async function changeLinks<Reply>(
  desk: StudioDesk,
  transcriptId: string,
  send: (projectId: string) => Promise<Reply>,
): Promise<Reply | undefined> {
  if (desk.get().isLinking) return undefined
  const { id } = desk.project
  desk.set({ isLinking: true })
  try {
    await storeArrangements(id)
    return await desk.inTurn(async () => {
      const reply = await send(id)
      const { annotations, ipaThemes, arrangements } = stored
      await Promise.allSettled([
        annotations.latest(id),
        ipaThemes.latest(id),
        arrangements.latest(id, transcriptId),
      ])
      return reply
    })
  } finally {
    desk.set({ isLinking: false })
  }
}

/** Answers the moves that were made, with the keys that the statements have now. */
export const moveStatements = (
  desk: StudioDesk,
  transcriptId: string,
  moves: StatementMove[],
): Promise<StatementMove[] | undefined> =>
  changeLinks(desk, transcriptId, (id) => api.ipaWorkspace.moveStatements(id, transcriptId, moves))

/** Makes a personal theme of statements, given the themes that they were seen in. */
export const createPet = (
  desk: StudioDesk,
  transcriptId: string,
  name: string,
  expected: ExpectedLinks,
): Promise<PersonalTheme | undefined> =>
  changeLinks(desk, transcriptId, (id) =>
    api.ipaWorkspace.createPet(id, transcriptId, name, expected),
  )
