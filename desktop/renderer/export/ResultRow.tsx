import { useState } from 'react'
import buttons from '../frame/controls/buttons.module.css'
import { Icon } from '../frame/controls/Icon'
import text from '../frame/controls/text.module.css'
import { usePart } from '../frame/SharedState'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { Track } from '../jobs/Track'
import { ExportFailure } from './ExportFailure'
import type { Export, ExportAction, ExportRuns } from './ExportRuns'
import styles from './ResultRow.module.css'
import { SavedAs } from './SavedAs'

/** A button that makes something. */
export interface ExportWay {
  label: string
  action: ExportAction
  write: Export
  /** Where what it makes has a result of its own. */
  key?: string
  isMain?: boolean
}

interface ResultRowProps {
  runs: ExportRuns
  /** What the results are kept under. */
  name: string
  ways: readonly ExportWay[]
  /** What the history calls its files. */
  formats: readonly string[]
  /** Id of the heading that says which document: every card has the same buttons. */
  describedBy: string
  /** There is nothing to export yet. */
  disabled?: boolean
}

/** The ways to export a document, how far that is, and what came of it. */
export function ResultRow({ runs, name, ways, formats, describedBy, disabled }: ResultRowProps) {
  const [own, setOwn] = useState<string>()
  const key = own ?? name
  const running = usePart(runs, (state) => state.running)
  const { path, note, ...outcome } = usePart(runs, (state) => state.outcomes[key]) ?? {}
  const isMoving = running?.key === key
  const steady = useSteadyFocus<HTMLDivElement>('first')
  return (
    <div {...steady} className={styles.result}>
      <div className={styles.ways}>
        {ways.map(({ label, action, write, key: ownKey, isMain }) => (
          <button
            key={label}
            type="button"
            aria-describedby={describedBy}
            className={isMain ? buttons.primary : buttons.button}
            disabled={disabled || running !== undefined}
            onClick={() => {
              setOwn(ownKey)
              void runs.run(ownKey ?? name, action, write)
            }}
          >
            {isMain && <Icon name="export" size={14} />}
            {isMoving && running.action === action ? BUSY[action] : label}
          </button>
        ))}
        {!path && !isMoving && <LastExported runs={runs} formats={[key, ...formats]} />}
      </div>
      {isMoving && (
        <div ref={bringInSight} role="status" className={`${text.waiting} ${styles.progress}`}>
          <span className={styles.track}>
            <Track progress={Math.max(LEAST, running.progress)} smooth />
          </span>
          {running.message || 'Writing…'}
        </div>
      )}
      <ExportFailure {...outcome} onMended={() => runs.forgive(key)} />
      {note && !isMoving && <p role="status">{note}</p>}
      {path && !isMoving && (
        <SavedAs path={path} onError={(sentence) => runs.fail(key, sentence)} />
      )}
    </div>
  )
}

/** The buttons may have been the last thing in sight; what comes of them stands below. */
const bringInSight = (progress: HTMLElement | null) =>
  progress?.scrollIntoView({ block: 'nearest' })

/** Shown of a run that has only begun. */
const LEAST = 0.06

export const BUSY: Record<ExportAction, string> = {
  pdf: 'Saving…',
  print: 'Printing…',
  word: 'Exporting…',
  md: 'Exporting…',
  csv: 'Exporting…',
  file: 'Exporting…',
}

function LastExported({ runs, formats }: { runs: ExportRuns; formats: readonly string[] }) {
  const history = usePart(runs, (state) => state.history)
  const times = history.filter(({ format }) => formats.includes(format)).map((row) => row.last_at)
  const last = times.sort().at(-1)
  return last ? (
    <span className={text.small}>{`last exported ${new Date(last).toLocaleDateString()}`}</span>
  ) : null
}
