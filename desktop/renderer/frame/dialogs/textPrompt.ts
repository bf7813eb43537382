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
  const answer = await textPrompt(message, initial, options)
  if (answer !== null) await storeOrAsk(message, answer, store, { ...options, initial })
}

/** Stores a text that was typed where it belongs. One that is refused is asked for, in the same way. */
export async function storeOrAsk(
  message: string,
  typed: string,
  store: (text: string) => Promise<unknown>,
  { initial = typed, ...options }: Partial<PromptRequest> = {},
): Promise<void> {
  let answer: string | null = typed
  while (answer !== null) {
    try {
      await store(answer)
      return
    } catch (failure) {
      const refusal = friendlyError(failure)
      answer = await textPrompt(message, initial, { ...options, written: answer, refusal })
    }
  }
}
