import { Questions } from './Questions'

export interface PromptRequest {
  message: string
  initial: string
  multiline: boolean
}

export const promptQuestions = new Questions<PromptRequest, string | null>(null)

/** The text as typed, possibly empty; null when the person thought better of it. */
export const textPrompt = (
  message: string,
  initial = '',
  { multiline = false } = {},
): Promise<string | null> => promptQuestions.ask({ message, initial, multiline })
