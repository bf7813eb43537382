import { operation } from '../operation'
import type { OutputPathReply } from '../replies'

export const focus = {
  saveImage: operation<[bytes: Uint8Array, suggestedName: string], OutputPathReply | null>(
    'bytes',
    'text',
  ),
}
