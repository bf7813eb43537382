import { Component, type ReactNode, Suspense, useMemo, useState } from 'react'
import type { JobStatus } from '../../shared/study/jobRecords'
import buttons from '../frame/controls/buttons.module.css'
import text from '../frame/controls/text.module.css'
import { loadScreen } from '../frame/loadScreen'

/** Reads the game from its file when it is first shown. Whatever fails in it stays in it. */
export function RunnerSlot({ status }: { status: JobStatus }) {
  const [attempt, setAttempt] = useState(0)
  // What failed to load once stays failed for good: another attempt needs another one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above.
  const RunnerGame = useMemo(
    () => loadScreen(() => import('./RunnerGame'), 'RunnerGame'),
    [attempt],
  )
  return (
    <GameBoundary key={attempt} retry={() => setAttempt(attempt + 1)}>
      <Suspense
        fallback={
          <p role="status" className={text.waiting}>
            Loading the game…
          </p>
        }
      >
        <RunnerGame status={status} />
      </Suspense>
    </GameBoundary>
  )
}

interface GameBoundaryProps {
  retry: () => void
  children: ReactNode
}

class GameBoundary extends Component<GameBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override render() {
    if (!this.state.failed) return this.props.children
    return (
      <p role="status">
        The game couldn’t open. Your processing task is unaffected.{' '}
        <button type="button" className={buttons.button} onClick={this.props.retry}>
          Try again
        </button>
      </p>
    )
  }
}
