import { countOf } from '../../shared/plain/countOf'
import { leavesNames, type PseudonymPreview } from '../../shared/pseudonyms/pseudonymPreview'
import { confirmDialog } from '../frame/dialogs/confirmDialog'

/** The most words that are named. */
const MOST_WORDS = 12

/** Asks before an interview counts as pseudonymised while names that could be real are told in it. */
export async function confirmLeft(preview: PseudonymPreview): Promise<boolean> {
  const { people, parts, returning } = preview
  const staying = people.filter(({ stays }) => stays).map(({ becomes }) => becomes)
  const words = [...new Set(returning.flatMap((line) => line.words))]
  if (!leavesNames(preview)) return true
  return confirmDialog({
    title: 'Leave these names as they are?',
    body: (
      <>
        {staying.length > 0 && (
          <p>
            Not on the list, so every export shows them beside what was said: {staying.join(', ')}.
          </p>
        )}
        {parts.length > 0 && (
          <p>Parts of listed names that stay: {inShort(parts.map(({ name }) => name))}</p>
        )}
        {words.length > 0 && (
          <p>
            Would be back in {countOf(returning.length, 'line')}, in place of a pseudonym:{' '}
            {inShort(words)}
          </p>
        )}
      </>
    ),
    confirmLabel: 'Leave them',
    cancelLabel: 'Go back',
    danger: true,
  })
}

const inShort = (words: readonly string[]): string =>
  words.slice(0, MOST_WORDS).join(', ') + (words.length > MOST_WORDS ? '…' : '.')
