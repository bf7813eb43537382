import { createSaveQueue } from '../frame/saving/createSaveQueue'
import { joinUnsavedWork } from '../frame/saving/unsavedWork'

export interface HeldText {
  /** From `heldKey`. */
  key: string
  text: string
  /** Changes the records that the text belongs to. */
  write: (text: string) => Promise<unknown>
  /** The box that a new text was sent from, and returns to when it is refused. */
  box?: string
}

/**
 * What is typed into a box whose record is changed once it is left. Until then it waits here, so that nothing that
 * takes the box away takes the words with it.
 */
export const heldTexts = joinUnsavedWork(createSaveQueue(writeHeld))

async function writeHeld({ box, ...held }: HeldText): Promise<void> {
  try {
    await held.write(held.text)
  } catch (failure) {
    if (box !== undefined) {
      const there = heldTexts.peek(box)?.text
      // Above what was typed since, and below what was refused before.
      const texts = heldTexts.getState(box) === 'error' ? [there, held.text] : [held.text, there]
      heldTexts.refuse(box, { ...held, key: box, text: texts.filter(Boolean).join('\n') }, failure)
    }
    throw failure
  }
}

let sent = 0

/** Stores a new text by itself, so that the next one can be typed into its box at once. */
export async function sendText(box: string): Promise<void> {
  const held = heldTexts.peek(box)
  if (!held) return
  sent += 1
  const key = `${box}:${sent}`
  heldTexts.drop(box)
  heldTexts.hold(key, { ...held, key, box })
  // Its box has it again.
  if (!(await heldTexts.flush(key))) heldTexts.drop(key)
}

/** By the interview, with its study, and the record, or the turn that a new one is for. */
export const heldKey = (interviewKey: string, what: string, id: string) =>
  `${interviewKey}:${what}:${id}`
