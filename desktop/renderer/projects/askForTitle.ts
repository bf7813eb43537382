import type { ProjectMeta } from '../../shared/study/projectRecords'
import { api } from '../frame/api'
import { askAndStore } from '../frame/dialogs/textPrompt'

/** Asks for another title of a study, and gives it that. */
export const askForTitle = (
  question: string,
  { id, title }: ProjectMeta,
  reload: () => Promise<void>,
): Promise<void> =>
  askAndStore(question, title, async (typed) => {
    const next = typed.trim()
    if (!next) return
    const renamed = api.project.rename(id, next)
    // The title stands at once; its copies in a hundred interviews take some seconds.
    void reload()
    try {
      await renamed
    } catch (failure) {
      void reload()
      throw failure
    }
  })
