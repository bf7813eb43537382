import { useRef } from 'react'
import type { FrameworkCaseRow } from '../../../shared/framework/frameworkCases'
import { markedDifference } from '../../../shared/framework/markedDifference'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { useFocusReturn } from '../../frame/dialogs/useFocusReturn'
import { useFocusSoon } from '../../frame/useFocusSoon'
import { Field } from '../../studio/Field'
import type { Difference } from './comparingDrafts'
import styles from './Differences.module.css'
import type { Compared } from './useCompared'
import type { useComparing } from './useComparing'

interface DifferencesProps {
  /** Two or three, between which a difference can be begun; or none. */
  cases: readonly FrameworkCaseRow[]
  comparing: ReturnType<typeof useComparing>
  nameOf: Compared['nameOf']
  onMark: (difference: string) => void
}

/** Where two cases part, in a line of what is written about them. What was begun stays until it is saved or given up. */
export function Differences({ cases, comparing, nameOf, onMark }: DifferencesProps) {
  const { differences, change } = comparing
  const pairs = cases.flatMap((first, index) =>
    cases.slice(index + 1).map((second) => ({
      pair: `${first.id}|${second.id}`,
      first: first.name,
      second: second.name,
      names: `${first.name} and ${second.name}`,
    })),
  )
  const isOpen = (pair: string) => differences.some((difference) => difference.pair === pair)
  const focusSoon = useFocusSoon()
  function open(pair: string) {
    const begun = differences.filter((difference) => difference.text.trim())
    if (!isOpen(pair)) change({ differences: [...begun, { pair, text: '' }] })
    focusSoon(() =>
      document.querySelector<HTMLElement>(`[data-difference="${CSS.escape(pair)}"] textarea`),
    )
  }
  return (
    <section aria-label="Differences between these cases" className={styles.differences}>
      <p className={fields.hint}>
        Mark a difference between two cases; it is added to the comparison memo.
      </p>
      <div className={styles.pairs}>
        {pairs.map(({ pair, first, second, names }) => (
          <button
            key={pair}
            type="button"
            title={names}
            aria-label={`Mark a difference: ${names}`}
            aria-expanded={isOpen(pair)}
            className={buttons.button}
            onClick={() => open(pair)}
          >
            <span className={text.oneLine}>{first}</span>
            <span className={text.oneLine}> and {second}</span>
          </button>
        ))}
      </div>
      {differences.map((difference) => (
        <Marker
          key={difference.pair}
          difference={difference}
          names={difference.pair.split('|').map(nameOf).join(' and ')}
          onWrite={(text) =>
            change({
              differences: differences.map((each) =>
                each === difference ? { ...each, text } : each,
              ),
            })
          }
          onMark={onMark}
          onClose={() => change({ differences: differences.filter((each) => each !== difference) })}
        />
      ))}
    </section>
  )
}

interface MarkerProps extends Pick<DifferencesProps, 'onMark'> {
  difference: Difference
  /** Of the two cases. */
  names: string
  onWrite: (text: string) => void
  onClose: () => void
}

function Marker({ difference, names, onWrite, onMark, onClose }: MarkerProps) {
  const marker = useRef<HTMLDivElement>(null)
  useFocusReturn(marker)
  const words = difference.text.trim()
  return (
    <div ref={marker} data-difference={difference.pair} className={styles.marker}>
      <Field
        label={`Difference between ${names}`}
        rows={2}
        placeholder="What differs between these two accounts?"
        value={difference.text}
        change={onWrite}
      />
      <div className={fields.row}>
        <button
          type="button"
          disabled={!words}
          className={buttons.button}
          onClick={() => {
            onMark(markedDifference(names, words))
            onClose()
          }}
        >
          Save the difference
        </button>
        <button type="button" className={buttons.quiet} onClick={onClose}>
          Cancel
        </button>
      </div>
    </div>
  )
}
