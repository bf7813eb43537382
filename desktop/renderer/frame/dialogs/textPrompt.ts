import { friendlyError } from '../errorWords'
import { Questions } from './Questions'

export interface PromptRequest {
  message: string
  initial: string
  multiline: boolean
  /** Why the last answer was not taken. */
  refusal?: string
}

export const promptQuestions = new Questions<PromptRequest, string | null>(null)

/** The text as typed, possibly empty; null when the person thought better of it. */
export const textPrompt = (
  message: string,
  initial = '',
  { multiline = false, refusal }: Partial<PromptRequest> = {},
): Promise<string | null> => promptQuestions.ask({ message, initial, multiline, refusal })

/**
 * Asks for a text and stores it. One that is refused stands there again, with the reason, until it is stored or the
 * person thinks better of it.
 */
export async function askAndStore(
  message: string,
  initial: string,
  store: (text: string) => Promise<unknown>,
  options?: { multiline: boolean },
): Promise<void> {
  let refusal: string | undefined
  for (let text = initial; ; ) {
    const answer = await textPrompt(message, text, { ...options, refusal })
    if (answer === null) return
    try {
      await store(answer)
      return
    } catch (failure) {
      text = answer
      refusal = friendlyError(failure)
    }
  }
}
