import { useMemo } from 'react'
import { NOTE_KIND_LABEL } from '../../../shared/coding/noteKinds'
import { usePlayingSource } from '../../audio/useSharedAudio'
import { withListenMode } from '../../studio/listenModes'
import { useDesk } from '../StudioDesk'
import type { OpenInterview } from '../useInterview'
import { goOnWriting } from './composing'
import { usePage } from './Page'
import styles from './PageHead.module.css'
import type { PageLook } from './PageLook'
import { useBegun } from './useComposer'

interface PageStatusProps {
  look: PageLook
  open: OpenInterview
}

/** Says what is held back on the page or lit, each with the way back. */
export function PageStatus({ look, open }: PageStatusProps) {
  const { page, preferences } = look
  const { desk } = page
  const pass = usePage(page, (state) => state.pass)
  const playing = usePlayingSource()
  const isListening = preferences.quietListening && look.src !== undefined && playing === look.src
  const family = useDesk(desk, (state) => state.family)
  const preview = useDesk(desk, (state) => state.familyPreview)
  const holds = useMemo(
    () =>
      Object.values(open.extracts).some((extracts) =>
        extracts.some(({ pet, note_kind }) => pet === family && note_kind === 'experiential'),
      ),
    [open.extracts, family],
  )
  const begun = useBegun(page)
  const latest = begun.at(-1)
  const isOther = preview !== '' && preview !== family
  const said = [
    latest && {
      text:
        begun.length > 1
          ? `Not saved yet: ${begun.length} texts`
          : `Not saved yet: a ${latest.kind}`,
      button: 'Go on writing',
      press: () => goOnWriting(page, latest),
    },
    preferences.style === 'hidden' && {
      text: 'Marks hidden',
      button: 'Show',
      press: () => page.prefer({ ...preferences, style: preferences.lastVisible }),
    },
    pass !== 'all' && {
      text: `Showing ${NOTE_KIND_LABEL[pass].toLowerCase()} notes`,
      button: 'Show all notes',
      press: () => page.showNotes('all'),
    },
    isListening && {
      text: 'Listening quietly',
      button: 'Show everything',
      press: () => page.prefer(withListenMode(preferences, 'follow')),
    },
    family !== '' && {
      text:
        holds || isOther
          ? `“${family}” lit across the interview`
          : `“${family}” holds no statements here`,
      button: 'Let go',
      press: () => desk.set({ family: '' }),
      also: {
        button: 'Open personal theme',
        press: () => desk.select({ kind: 'pet', id: family }),
      },
    },
  ].filter((each) => typeof each === 'object')
  if (said.length === 0) return null
  return (
    <div role="status" className={styles.status}>
      {said.map((each) => (
        <span key={each.button}>
          {each.text} ·{' '}
          <button type="button" onClick={each.press}>
            {each.button}
          </button>
          {'also' in each && each.also && (
            <>
              {' · '}
              <button type="button" onClick={each.also.press}>
                {each.also.button}
              </button>
            </>
          )}
        </span>
      ))}
    </div>
  )
}
