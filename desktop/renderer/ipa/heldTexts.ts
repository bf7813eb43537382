import { createSaveQueue } from '../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../frame/saving/unsavedWork'

export interface HeldText {
  /** From `heldKey`. */
  key: string
  text: string
  /** Changes the records that the text belongs to. */
  write: (text: string) => Promise<unknown>
  /** Each text is a new one: one that was refused stays above what was typed since. */
  isNew?: boolean | undefined
}

/**
 * What is typed into a box whose record is changed once it is left. Until then it waits here, so that nothing that
 * takes the box away takes the words with it.
 */
export const heldTexts = joinUnsavedWork(createSaveQueue(writeHeld))

async function writeHeld(held: HeldText): Promise<void> {
  try {
    await held.write(held.text)
  } catch (failure) {
    const since = heldTexts.isWaiting(held.key) ? heldTexts.peek(held.key) : undefined
    if (held.isNew && since) {
      heldTexts.hold(held.key, { ...since, text: `${held.text}\n${since.text}` })
    }
    throw failure
  }
}

/** By the interview, with its study, and the record, or the turn that a new one is for. */
export const heldKey = (interviewKey: string, what: string, id: string) =>
  `${interviewKey}:${what}:${id}`
