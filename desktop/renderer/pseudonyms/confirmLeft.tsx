import { countOf } from '../../shared/plain/countOf'
import type { PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import { confirmDialog } from '../frame/dialogs/confirmDialog'

/** The most words that are named. */
const MOST_WORDS = 12

/** Asks before an interview counts as pseudonymised while names that could be real are told in it. */
export async function confirmLeft({ people, returning }: PseudonymPreview): Promise<boolean> {
  const staying = people.filter(({ stays }) => stays).map(({ becomes }) => becomes)
  const words = [...new Set(returning.flatMap((line) => line.words))]
  if (staying.length === 0 && words.length === 0) return true
  return confirmDialog({
    title: 'Leave these names as they are?',
    body: (
      <>
        {staying.length > 0 && (
          <p>Not on the list, and beside what was said in every export: {staying.join(', ')}.</p>
        )}
        {words.length > 0 && (
          <p>
            Back in {countOf(returning.length, 'line')} that had a pseudonym for them:{' '}
            {words.slice(0, MOST_WORDS).join(', ')}
            {words.length > MOST_WORDS ? '…' : '.'}
          </p>
        )}
      </>
    ),
    confirmLabel: 'Leave them',
    cancelLabel: 'Go back',
    danger: true,
  })
}
