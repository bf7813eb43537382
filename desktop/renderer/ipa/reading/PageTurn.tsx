/*
 * Draws one turn of the interview as a row: the speaker's words in the middle, the tools after
 * them, and the statements and notes in the margins. The row takes its turn and extracts from the
 * interview and picks out of the desk and page state just what concerns its own turn id.
 * `itemsBeside` turns these into one set of items that the marked text, the rules, the margins and
 * the spoken ink share. While the voice is followed, SpokenInk writes the live statement and notes
 * into the state, and the same row reads them back as `voiced` and `voicedNotes`.
 */
import { memo, useId, useLayoutEffect, useRef } from 'react'
import { alignSegment } from '../../../shared/transcript/alignSegment'
import { chooseText } from '../../coding/chosenText'
import text from '../../frame/controls/text.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { interviewLanguage } from '../../study/languageOf'
import { SpokenInk } from '../../transcript/SpokenInk'
import { useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import { turnAnchor } from '../showTurn'
import type { TurnRowProps } from '../table/TurnGroups'
import { useTurn } from '../useInterview'
import { IpaAnnotatedText } from './IpaAnnotatedText'
import { itemsBeside } from './itemsBeside'
import { keyTokens } from './keyTokens'
import { Margins } from './Margins'
import { usePage } from './Page'
import type { PageLook } from './PageLook'
import styles from './PageTurn.module.css'
import { TurnTools } from './TurnTools'
import { pressTurnKey } from './turnKeys'
import { WholeRules } from './WholeRules'

/** Tells what the keys do on a turn's words. */
export const KEY_HINT = 'ipa-key-hint'

/**
 * One array for the whole module, so that a turn without extracts passes on the same reference at
 * each render.
 */
const NONE: readonly never[] = []

/** One turn of the page: what was said, between what was made of it. Tab comes to its tools after the words. */
export const PageTurn = memo(function PageTurn(props: TurnRowProps<PageLook>) {
  const { desk, interview, turnId, look, isHeard, isPlaying } = props
  const { page, preferences, src } = look
  const turn = useTurn(interview, turnId)
  const extracts = interview.withNotes(props.extracts ?? NONE)
  const words = useRef<HTMLParagraphElement>(null)
  const who = useId()
  // What is taken away with the focus on it leaves that to the words.
  const steady = useSteadyFocus<HTMLElement>('first')
  const isSelected = useDesk(desk, (state) => state.turnId === turnId)
  // Just the turn that is `here` has its words and margins in the tab order; the others get -1.
  // Tab thus enters one turn and not each in the interview.
  const isHere = usePage(page, (state) => state.here === turnId)
  // The lit family counts here only if an experiential extract of this turn belongs to it.
  // Otherwise the result is an empty string, whichever family is lit.
  const family = useDesk(desk, (state) => {
    const lit = familyOf(state)
    return extracts.some(({ pet, note_kind }) => pet === lit && note_kind === 'experiential')
      ? lit
      : ''
  })
  // A turn follows the voice when it's the one heard, has a source, the preference is on and the
  // reading isn't fresh. The selectors below give an empty string on other turns, so a new live
  // statement leaves their values as they were.
  const isFollowed = isHeard && src !== undefined && preferences.followVoice && !look.isFresh
  const voiced = useDesk(desk, (state) => (isFollowed ? state.liveStatement : ''))
  const voicedNotes = usePage(page, (state) => (isFollowed ? state.liveNotes : ''))
  const chosen = usePage(page, (state) =>
    state.chosen?.turnId === turnId ? state.chosen : undefined,
  )
  // An edit belongs to this turn in two cases: its key is `ann:` and the id of one of the turn's
  // extracts, or it begins with `free:` and the turn id. For turn-2 that is `free:turn-2:`; the
  // closing colon keeps turn-20 out.
  const edited = usePage(page, ({ editing }) => {
    const isOwn = extracts.some(({ id }) => editing === `ann:${id}`)
    return isOwn || editing.startsWith(`free:${turnId}:`) ? editing : ''
  })
  const composer = usePage(page, (state) =>
    state.composer?.turnId === turnId ? state.composer : undefined,
  )
  // A layout effect runs after the words are in the document but before they are painted, so the
  // selection is put back on the new nodes without a visible gap. `takeSelection` is asked only
  // when this turn holds the choice.
  useLayoutEffect(() => {
    const selection = chosen && page.takeSelection()
    if (selection && words.current) chooseText(words.current, chosen, selection.isBackwards)
  }, [page, chosen])
  // This has to stay below the hooks, since React needs the same hooks in the same order at each
  // render, with or without a turn.
  if (!turn) return null

  // Only a statement in the composer counts as writing in the margin. A composer of another kind
  // still reaches the text as `pending`.
  const writing = composer?.kind === 'statement' ? composer : undefined
  const items = itemsBeside(turn, extracts, look, edited)
  const isAsked = look.askers.includes(turn.speaker.trim())
  return (
    <article
      {...steady}
      id={turnAnchor(interview.id, turn.line_number)}
      data-source-segment={turnId}
      data-voice={isAsked ? 'interviewer' : 'participant'}
      data-selected={isSelected || undefined}
      data-playback-active={isPlaying || undefined}
      data-writing-turn={writing !== undefined || undefined}
      data-family-turn={family !== '' || undefined}
      className={styles.turn}
    >
      <div data-ipa-words="" className={styles.said}>
        <p id={who} title={turn.speaker} className={`${styles.who} ${text.oneLine}`}>
          {turn.speaker || 'Speaker'}
        </p>
        <div className={styles.text}>
          <p
            ref={words}
            data-source-text=""
            data-find-text={turnId}
            lang={interviewLanguage(interview.projectId, interview.id)}
            aria-describedby={`${who} ${KEY_HINT}`}
            tabIndex={isHere ? 0 : -1}
            className={styles.words}
            onClick={() => desk.set({ turnId })}
            onKeyDown={(event) => pressTurnKey(page, turnId, event)}
          >
            <IpaAnnotatedText
              text={turn.text}
              items={items}
              look={look}
              pending={composer ?? chosen}
              voiced={voiced}
              family={family}
            />
          </p>
          <WholeRules items={items} look={look} family={family} />
        </div>
        <TurnTools {...props} turn={turn} extracts={extracts} isAsked={isAsked} isHere={isHere} />
        {isFollowed && (
          <SpokenInk
            words={words}
            src={src}
            aligned={alignSegment(turn)}
            spans={items.statements.flatMap(({ key, span }) => (span ? { id: key, ...span } : []))}
            onLive={(id = '') => desk.set({ liveStatement: id })}
            noteSpans={items.notes.flatMap(({ key, span }) => (span ? { id: key, ...span } : []))}
            onLiveNotes={(keys) => page.set({ liveNotes: keyTokens(keys) })}
          />
        )}
      </div>
      <Margins
        said={turn.text}
        {...{ turnId, items, look, family, voiced, voicedNotes, writing }}
        hasHint={look.hintAt === turnId}
        tabIndex={isHere ? 0 : -1}
      />
    </article>
  )
})
