/*
 * Shows the coded passages of this interview, or of the whole study, as cards. Scope and filter
 * are kept in the pane's state: the scope picks the list, the list yields the codes on offer, and
 * the filter then narrows the cards. A card either reveals its words in this reader or opens their
 * source through the host. Apart from that, a hook brings the card of the spoken passage into
 * view.
 */
import { useEffect, useMemo } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import type { CodeTones } from '../../../shared/coding/codeTones'
import { whoseInterview } from '../../../shared/speakers/whoseInterview'
import { sourceAction } from '../../audio/sourceAction'
import { Select } from '../../frame/controls/Select'
import { Toggles } from '../../frame/controls/Toggles'
import text from '../../frame/controls/text.module.css'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { whoSaysIn } from '../../study/whoSaysIn'
import { isWriting } from '../../transcript/revealAudioPassage'
import { extractsIn } from '../extractsWith'
import { CodeChips } from './CodeChips'
import { revealPassage, showCard } from './goTo'
import { NotedPassages } from './NotedPassages'
import { PassageCard } from './PassageCard'
import cards from './PassageCard.module.css'
import styles from './PassagesList.module.css'
import type { ReaderPane } from './ReaderPane'
import type { ReaderProps } from './ReaderProps'
import { isAdrift, SourceLinkNote } from './SourceLinkNote'
import { useReader } from './useReader'

interface PassagesListProps extends ReaderProps {
  /** Of the codes, in the reflexive reader. It lists the passages of the whole study too. */
  tones?: CodeTones
}

/** What is coded, as cards that lead back to the words. */
export function PassagesList({ tones, ...reader }: PassagesListProps) {
  const { pane, host, material } = reader
  const { coded, extracts, codes } = material
  const filter = useReader(pane, (state) => state.filter)
  const listsStudy = useReader(pane, (state) => state.listsStudy)
  useFollowedCard(pane)
  // The study's list is a new array whenever it is filtered; keeping it between renders also keeps
  // `applied` from being rebuilt.
  const listed = useMemo(
    () => (listsStudy ? extracts.filter(({ code_ids }) => code_ids.length > 0) : coded),
    [listsStudy, extracts, coded],
  )
  // Taken from the list before the code filter, so choosing a code doesn't shrink the menu: if one
  // passage has codes a and b and another b alone, both are offered, also while a is chosen and
  // one card is left.
  const applied = useMemo(() => new Set(listed.flatMap(({ code_ids }) => code_ids)), [listed])
  // The chosen one too, also once its last passage or the code itself is gone: it still hides the others.
  const offered = codes.filter(({ id }) => applied.has(id) || id === filter)
  const steady = useSteadyFocus<HTMLElement>()
  // Changes only the wording here, not which passages are listed.
  const isMarking = host.purpose === 'passage'
  const all = isMarking
    ? 'All passage labels'
    : `All codes in ${listsStudy ? 'the study' : 'this interview'}`
  // The count is of the passages before the code filter. The hint near the end goes by `coded`, so
  // it can stand under a full list of the study. Noted passages are left out while a filter is
  // set: they have no codes that could match it.
  return (
    <section className={styles.list} {...steady}>
      <header>
        <h2>{isMarking ? 'Marked passages' : 'Coded passages'}</h2>
        <span className={text.quiet}>{listed.length}</span>
      </header>
      {tones && (
        <Toggles
          label="Which passages"
          names={{
            source: `With ${whoseInterview(material.interview)}`,
            study: 'Across the study',
          }}
          value={listsStudy ? 'study' : 'source'}
          onChoose={(scope) => pane.set({ listsStudy: scope === 'study' })}
        />
      )}
      {(applied.size > 0 || filter) && (
        <Select
          aria-label="Filter passages by code"
          value={filter}
          onChange={(event) => pane.set({ filter: event.currentTarget.value })}
        >
          <option value="">{all}</option>
          {offered.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
          {filter && !recordIn(offered, filter) && <option value={filter}>Unavailable code</option>}
        </Select>
      )}
      <Cards
        key={String(listsStudy)}
        {...reader}
        tones={tones}
        passages={listed.filter(({ code_ids }) => !filter || code_ids.includes(filter))}
      />
      {coded.length === 0 && (
        <p className={text.small}>
          Your {isMarking ? 'marked' : 'coded'} passages will appear here as you read.
        </p>
      )}
      {!filter && (
        <NotedPassages
          {...reader}
          extracts={listsStudy ? extracts : extractsIn(extracts, host.caseId)}
        />
      )}
    </section>
  )
}

interface CardsProps extends PassagesListProps {
  /**
   * Already narrowed to the chosen code.
   */
  passages: readonly Annotation[]
}

function Cards({ pane, host, material, tones, passages }: CardsProps) {
  // Read without subscribing: `PassagesList` subscribes to the scope and uses it as the `key`, so
  // a change of scope mounts this anew and `useRowsInReach` starts over with the other list.
  const { listsStudy } = pane.get()
  // Marked words lead to the cards of this interview: all of those are there.
  const { rows, end } = useRowsInReach(passages, listsStudy ? undefined : Number.POSITIVE_INFINITY)
  return (
    <>
      {rows.map((extract) => {
        const { id, transcript_id } = extract
        const isElsewhere = transcript_id !== host.caseId
        const isLost = isAdrift(material, extract)
        // The quotation uses this for a passage that is elsewhere or adrift. The button below also
        // uses it when the material has a `src`, so for other passages of such an interview the
        // two differ: the quotation reveals the words here, the button opens the source.
        const open = () => host.openSource(extract)
        return (
          <PassageCard
            key={id}
            pane={pane}
            extract={extract}
            label="Show coded passage in context"
            who={listsStudy ? whoSaysIn(host.project.transcripts, extract) : undefined}
            onOpen={isElsewhere || isLost ? open : undefined}
          >
            {isLost && <SourceLinkNote />}
            <CodeChips pane={pane} extract={extract} codes={material.codes} tones={tones} />
            <button
              type="button"
              className={cards.action}
              onClick={
                isElsewhere || isLost || material.src ? open : () => revealPassage(pane, extract)
              }
            >
              {sourceAction(host.project, transcript_id)}
            </button>
          </PassageCard>
        )
      })}
      {end}
    </>
  )
}

/** The card of what is spoken stays in sight, unless the person is busy with something else. */
function useFollowedCard(pane: ReaderPane): void {
  const spoken = useReader(pane, (state) => state.spoken)
  useEffect(() => {
    // `chosen` is looked at when `spoken` changes and isn't subscribed to, so letting go of chosen
    // words doesn't move the list by itself; the next spoken passage can.
    if (spoken && !pane.get().chosen && !isWriting()) showCard(spoken)
  }, [pane, spoken])
}
