/** What travels between the page and the main process, each as one JSON text. */
export interface RequestMessage {
  id: number
  /** Group and operation, such as "project.create" or "todos.prefs.get". */
  operation: string
  args: readonly PackedArgument[]
}

export type ReplyMessage =
  { id: number; value?: unknown } | ({ id: number; error: string } & FailureFacts)

/** What a failure says besides its sentence. */
export interface FailureFacts {
  /** The extract that has to be reviewed first. */
  extractId?: string | undefined
  /** To each place where something stands in the way. */
  ways?: readonly WayToMend[] | undefined
}

/** Where it can be mended: the words of the button, and an address within the study. */
export interface WayToMend {
  label: string
  address: string
  /** With which the studio opens there. */
  interviewId?: string
  /** What is opened of the interview: its text, as a rule. */
  page?: 'annotate' | 'read' | 'petbuilder'
}

export function failureFacts(failure: unknown): FailureFacts {
  const { extractId, ways } = Object(failure) as FailureFacts
  return { extractId, ways }
}

export interface PushMessage {
  push: string
  payload: unknown
}

/** In a wrapper each, since JSON alone turns an absent argument into null and bytes into a record. */
type PackedArgument = { value: unknown } | { bytes: string } | Record<string, never>

export function packArgument(value: unknown): PackedArgument {
  if (value === undefined) return {}
  return value instanceof Uint8Array ? { bytes: toBase64(value) } : { value }
}

export function unpackArgument(packed: PackedArgument): unknown {
  return 'bytes' in packed ? fromBase64(packed.bytes as string) : packed.value
}

declare function atob(text: string): string
declare function btoa(text: string): string

/** Characters are made a block at a time: a call takes only so many arguments. */
const BLOCK = 0x8000

function toBase64(bytes: Uint8Array): string {
  let characters = ''
  for (let start = 0; start < bytes.length; start += BLOCK) {
    characters += String.fromCharCode(...bytes.subarray(start, start + BLOCK))
  }
  return btoa(characters)
}

const fromBase64 = (text: string): Uint8Array =>
  Uint8Array.from(atob(text), (character) => character.charCodeAt(0))
