import { friendlyError } from '../errorWords'
import { Questions } from './Questions'

export interface PromptRequest {
  message: string
  initial: string
  multiline: boolean
  /** What stands there already, in place of the initial text. */
  written?: string | undefined
  /** Given the text with every change. */
  keep?: ((text: string) => void) | undefined
  /** Why the last answer was not taken. */
  refusal?: string | undefined
}

export const promptQuestions = new Questions<PromptRequest, string | null>(null)

/** The text as typed, possibly empty; null when the person thought better of it. */
export const textPrompt = (
  message: string,
  initial = '',
  options: Partial<PromptRequest> = {},
): Promise<string | null> => promptQuestions.ask({ multiline: false, ...options, message, initial })

/**
 * Asks for a text and stores it. One that is refused stands there again, with the reason, until it is stored or the
 * person thinks better of it.
 */
export async function askAndStore(
  message: string,
  initial: string,
  store: (text: string) => Promise<unknown>,
  options?: Pick<PromptRequest, 'multiline' | 'written' | 'keep'>,
): Promise<void> {
  let { written } = options ?? {}
  let refusal: string | undefined
  for (;;) {
    const answer = await textPrompt(message, initial, { ...options, written, refusal })
    if (answer === null) return
    try {
      await store(answer)
      return
    } catch (failure) {
      written = answer
      refusal = friendlyError(failure)
    }
  }
}
