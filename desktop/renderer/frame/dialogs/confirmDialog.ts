import type { ReactNode } from 'react'
import { Questions } from './Questions'

export interface ConfirmRequest {
  /** The question itself. */
  title: string
  body?: ReactNode
  confirmLabel: string
  cancelLabel?: string
  /** For what can't be undone. */
  danger?: boolean
  /** Has to be typed, letter for letter, before the answer can be yes. */
  typedWord?: string
  /** A notice with one button. */
  alone?: boolean
}

export const confirmQuestions = new Questions<ConfirmRequest, boolean>(false)

export const confirmDialog = (request: ConfirmRequest): Promise<boolean> =>
  confirmQuestions.ask(request)

/** Tells something that needs no answer. */
export function messageDialog(title: string, body: ReactNode): void {
  void confirmDialog({ title, body, confirmLabel: 'OK', alone: true })
}
