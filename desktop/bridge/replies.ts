import type { FailureFacts } from './messages'

export interface OkReply {
  ok: true
}

export interface OutputPathReply {
  /** Absolute path of the file or folder that was written. */
  output_path: string
}

/** A soft refusal: the sentence to show in place of what was asked for. */
export interface ProblemReply extends FailureFacts {
  problem: string
}
