import { useEffect } from 'react'
import { sourceAction } from '../../audio/sourceAction'
import { Select } from '../../frame/controls/Select'
import text from '../../frame/controls/text.module.css'
import { isWriting } from '../../transcript/revealAudioPassage'
import { CodeChips } from './CodeChips'
import { revealPassage, showCard } from './goTo'
import { PassageCard } from './PassageCard'
import cards from './PassageCard.module.css'
import styles from './PassagesList.module.css'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { useReader } from './useReader'

/** What is coded in the interview, as cards that lead back to the words. */
export function PassagesList({ pane, host, material }: ReaderProps) {
  const { coded, codes, src } = material
  const filter = useReader(pane, (state) => state.filter)
  useFollowedCard(pane)
  const isMarking = host.purpose === 'passage'
  const applied = new Set(coded.flatMap(({ code_ids }) => code_ids))
  const shown = coded.filter(({ code_ids }) => !filter || code_ids.includes(filter))
  return (
    <section className={styles.list}>
      <header>
        <h2>{isMarking ? 'Marked passages' : 'Coded passages'}</h2>
        <span className={text.quiet}>{coded.length}</span>
      </header>
      {applied.size > 0 && (
        <Select
          aria-label="Filter passages by code"
          value={filter}
          onChange={(event) => pane.set({ filter: event.currentTarget.value })}
        >
          <option value="">
            {isMarking ? 'All passage labels' : 'All codes in this interview'}
          </option>
          {codes.map(
            ({ id, name }) =>
              applied.has(id) && (
                <option key={id} value={id}>
                  {name}
                </option>
              ),
          )}
        </Select>
      )}
      {shown.map((extract) => (
        <PassageCard
          key={extract.id}
          pane={pane}
          extract={extract}
          label="Show coded passage in context"
        >
          <CodeChips pane={pane} extract={extract} codes={codes} />
          <button
            type="button"
            className={cards.action}
            onClick={() => (src ? host.openSource(extract) : revealPassage(pane, extract))}
          >
            {sourceAction(host.project, extract.transcript_id)}
          </button>
        </PassageCard>
      ))}
      {coded.length === 0 && (
        <p className={text.small}>
          Your {isMarking ? 'marked' : 'coded'} passages will appear here as you read.
        </p>
      )}
    </section>
  )
}

/** The card of what is spoken stays in sight, unless the person is busy with something else. */
function useFollowedCard(pane: ReaderPane): void {
  const spoken = useReader(pane, (state) => state.spoken)
  useEffect(() => {
    if (spoken && !pane.get().chosen && !isWriting()) showCard(spoken)
  }, [pane, spoken])
}
