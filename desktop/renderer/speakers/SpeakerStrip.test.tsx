import { type RefObject, startTransition, useEffect, useState } from 'react'
import { flushSync } from 'react-dom'
import { MemoryRouter } from 'react-router'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import '../frame/base.css'
import type { TranscriptSegment } from '../../shared/transcript/transcriptDocument'
import { makeSilence } from '../../testing/makeSilence'
import { makeDocument } from '../../testing/makeTurn'
import { SharedAudioProvider } from '../audio/SharedAudioProvider'
import { useSharedAudio } from '../audio/useSharedAudio'
import { ConfirmHost } from '../frame/dialogs/ConfirmHost'
import { leaveComposing } from '../frame/leaveComposing'
import { SpeakerStrip, type SpeakerStripHandle } from './SpeakerStrip'

/**
 * Has to be longer than the latest turn used here, which ends at 230 seconds.
 */
const tape = makeSilence(300)
const onHearing = vi.fn()
const renamed = vi.fn()
const strip: RefObject<SpeakerStripHandle | null> = { current: null }
/** What the next change of a name waits for. */
let saving: Promise<unknown> = Promise.resolve()
/**
 * Set while Editor renders, so it can be used only after `show`.
 */
let session: ReturnType<typeof useSharedAudio>['session']

beforeEach(async () => {
  // The strip keeps how it was folded in localStorage, which would otherwise decide how the next
  // test starts.
  localStorage.clear()
  // The browser plays nothing to someone who has touched nothing yet.
  await userEvent.click(document.body)
})
/** Renames as the editor does; "Nobody" is refused. */
function Editor({ turns }: { turns: TranscriptSegment[] }) {
  const audio = useSharedAudio()
  session = audio.session
  const { register } = audio
  // Makes the silent tape known to the shared audio under the same address that the strip gets as
  // `audioSrc`.
  useEffect(() => register({ id: 'player', src: tape, passive: false }), [register])
  const [segments, setSegments] = useState(turns)
  async function rename(from: string, to: string) {
    renamed(from, to)
    // Read when the rename begins, so a test must set `saving` before it presses Enter.
    await saving
    // The segments stay as they were, and the strip learns of the refusal from the answer alone.
    if (to === 'Nobody') return false
    const speakerOf = (speaker: string) => (speaker === from ? to : speaker)
    const after = segments.map((turn) => ({ ...turn, speaker: speakerOf(turn.speaker) }))
    // As a transition, the new name may appear later than the answer `true`. One test below moves
    // the focus in that gap.
    startTransition(() => setSegments(after))
    return true
  }
  return (
    <SpeakerStrip
      ref={strip}
      projectId="tea"
      transcriptId="ruth"
      segments={segments}
      pseudonym="Ruth"
      title=""
      audioSrc={tape}
      oneVoice={false}
      onRename={rename}
      onShowTurn={() => undefined}
      onHearing={onHearing}
    />
  )
}
/**
 * Mounts everything anew on each call, since the random key differs: drafts and open state are
 * lost, and only localStorage survives. Thanks to flushSync the strip is on the page on return.
 */
function show(...turns: Partial<TranscriptSegment>[]) {
  flushSync(() =>
    root.render(
      <MemoryRouter key={Math.random()}>
        <SharedAudioProvider>
          <Editor turns={makeDocument(...turns).segments} />
          <ConfirmHost />
        </SharedAudioProvider>
      </MemoryRouter>,
    ),
  )
}
/**
 * Speaker 1 has a single long turn. Both turns of Speaker 2 are shorter than four seconds, so the
 * longer one, at 220, is offered before the one at 230.
 */
const twoVoices = [
  { speaker: 'Speaker 1', start: 10, end: 200 },
  { speaker: 'Speaker 2', start: 220, end: 220.4, text: 'Well, yes.' },
  { speaker: 'Speaker 2', start: 230, end: 230.2 },
]
/**
 * Two turns with an empty label make one row, shown as Unnamed.
 */
const alone = [{ speaker: '' }, { speaker: '' }]
const button = (name: string) => page.getByRole('button', { name, exact: true })
const field = (label: string) => page.getByRole('textbox', { name: `Name ${label}`, exact: true })

test('a speaker is named in their row, where the cursor stays', async () => {
  onTestFinished(leaveComposing())
  show(...twoVoices)
  await field('Speaker 2').click()
  // The first Enter finds only a blank and must not rename. The second sends "Nobody" without that
  // blank, and after the refusal the field still holds the text as typed.
  await userEvent.keyboard(' {Enter}Nobody{Enter}')
  await expect.element(field('Speaker 2')).toHaveValue(' Nobody')
  await userEvent.keyboard('{Escape}')
  await expect.element(field('Speaker 2')).toHaveValue('')
  await userEvent.keyboard('Rowan')
  // As an input method reports the Enter that confirms its word.
  const confirming = new KeyboardEvent('keydown', {
    key: 'Enter',
    isComposing: true,
    bubbles: true,
  })
  // The Enter of an input method must not count as a wish to rename, so the calls still hold just
  // the refused one.
  field('Speaker 2').element().dispatchEvent(confirming)
  expect(renamed.mock.calls).toEqual([['Speaker 2', 'Nobody']])
  await userEvent.keyboard('{Enter}')
  // The row keeps its place and its input under the new label, so typing can go on: "a" makes
  // "Rowana".
  await expect.element(field('Rowan')).toHaveFocus()
  await userEvent.keyboard('a{Enter}')
  await expect.element(field('Rowana')).toHaveFocus()
  const quick = page.getByRole('group', { name: 'Quick names for Speaker 1' })
  await quick.getByRole('button', { name: 'Ruth' }).click()
  await expect.element(field('Ruth')).toHaveFocus()
  expect(
    page
      .getByRole('listitem')
      .elements()
      .map((row) => row.querySelector('b')?.textContent),
  ).toEqual(['Ruth', 'Rowana'])
})

// The rename goes out from the empty label, which covers both turns.
test('somebody who speaks alone is named on all turns at once', async () => {
  show(...alone)
  await field('Unnamed').fill('Ben')
  await userEvent.keyboard('{Enter}')
  await expect.element(field('Ben')).toHaveFocus()
  expect(renamed.mock.lastCall).toEqual(['', 'Ben'])
})

test('two speakers become one person only when that is meant', async () => {
  show(...twoVoices)
  await field('Speaker 1').click()
  await userEvent.keyboard('Rowan{Enter}')
  await field('Speaker 2').click()
  // Differs from the name in use only by its capital, and still counts as the same person. The
  // join then takes the spelling already there, "Rowan".
  await userEvent.keyboard('rowan{Enter}')
  await expect.element(page.getByText('Join Speaker 2 with Rowan?')).toBeVisible()
  await button('Keep them apart').click()
  await expect.element(field('Speaker 2')).toHaveFocus()
  expect(renamed).not.toHaveBeenCalledWith('Speaker 2', expect.anything())
  // The draft outlives the refusal to join, so Enter alone asks again.
  await userEvent.keyboard('{Enter}')
  await button('Join them').click()
  await expect.element(field('Rowan')).toHaveFocus()
  expect(renamed).toHaveBeenLastCalledWith('Speaker 2', 'Rowan')
})

test('nothing typed while a name is being changed is lost or put elsewhere', async () => {
  show(...twoVoices)
  const rename = async (typed: string, meanwhile: () => Promise<unknown>) => {
    let finish = () => {}
    // Holds the rename open until `finish` is called, so that `meanwhile` happens between Enter
    // and the answer.
    saving = new Promise<void>((resolve) => {
      finish = resolve
    })
    await userEvent.keyboard(`${typed}{Enter}`)
    await meanwhile()
    finish()
  }
  await field('Speaker 1').click()
  // "Row" is sent, and "an" comes while it is saved. The row is then labelled Row, with "Rowan" as
  // its unsent draft.
  await rename('Row', () => userEvent.keyboard('an'))
  await expect.element(field('Row')).toHaveValue('Rowan')
  // Sends that draft with Enter alone. The focus moves to Speaker 2 meanwhile and must not be
  // drawn back, or "Ada" would land in the wrong field.
  await rename('', () => field('Speaker 2').click())
  await expect.element(field('Rowan')).toBeVisible()
  await userEvent.keyboard('Ada')
  await expect.element(field('Speaker 2')).toHaveValue('Ada')

  // Kept as an element, so that it can be focused at once, without the wait that a click would
  // bring.
  const next = field('Rowan').element() as HTMLElement
  await rename('', async () => undefined)
  // Once the name is changed, and before it is shown.
  for (let tick = 0; tick < 20; tick++) await undefined
  next.focus()
  await expect.element(field('Ada')).toBeVisible()
  await expect.element(next).toHaveFocus()
})

test('a moment of a speaker is heard to its end, and then another', async () => {
  show(...twoVoices)
  await button('Hear Speaker 2').click()
  // Hearing ends by itself at the end of the turn, without a press on pause.
  await expect.poll(() => onHearing.mock.calls).toEqual([[true], [false]])
  await expect.element(page.getByText('Well, yes.')).toBeVisible()
  // A precision of -1 allows just under five seconds either way, as playback doesn't stop exactly
  // at the end of the turn.
  expect(session.getSnapshot()).toMatchObject({ playing: false, time: expect.closeTo(220.4, -1) })
  await button('Hear another moment of Speaker 2').click()
  await expect.element(page.getByText('From 03:50')).toBeVisible()
  await expect.poll(() => session.getSnapshot().time).toBeGreaterThanOrEqual(230)
  // With one turn there is nothing else to go to.
  await expect.element(button('Hear another moment of Speaker 1')).not.toBeInTheDocument()
})

test('while somebody is heard, the others stay where they are', async () => {
  const long = 'She said that I could come back whenever I wanted to, and so I did. '.repeat(3)
  show(
    { speaker: 'Ada', start: 10, end: 200, text: long },
    { speaker: 'Ruth', start: 220, end: 230 },
  )
  await button('Unfold').click()
  // The words of the heard turn must find room at each of these widths without pushing the next
  // row down, not even by a pixel.
  for (const width of [1000, 640, 500]) {
    await page.viewport(width, 700)
    const topOf = (name: string) => button(name).element().getBoundingClientRect().top
    const before = topOf('Hear Ruth')
    await button('Hear Ada').click()
    await expect.element(page.getByText('She said that I could')).toBeVisible()
    expect(topOf('Hear Ruth')).toBe(before)
    await button('Pause Ada').click()
  }
  await page.viewport(1200, 800)
})

test('a moment goes on where it was paused, and lets go when something else plays', async () => {
  show(...twoVoices)
  const isPlaying = () => session.getSnapshot().playing
  await button('Hear Speaker 1').click()
  await expect.poll(isPlaying).toBe(true)
  await button('Pause Speaker 1').click()
  const { seekRevision } = session.getSnapshot()
  await button('Hear Speaker 1').click()
  await expect.poll(isPlaying).toBe(true)
  // The same count of seeks shows that playback went on from where it was paused instead of
  // jumping back to the start of the turn.
  expect(session.getSnapshot()).toMatchObject({ seekRevision })
  session.pause()
  await expect.element(button('Hear Speaker 1')).toBeVisible()
  // A pause from elsewhere leaves the moment paused, not released, so hearing isn't reported as
  // over.
  expect(onHearing.mock.lastCall).toEqual([true])
  // Playing again without the strip's button means that somebody else uses the audio, and the
  // moment is released.
  session.toggle()
  await expect.poll(() => onHearing.mock.lastCall).toEqual([false])
  await button('Hear Speaker 1').click()
  // The released moment starts over, which takes one seek.
  expect(session.getSnapshot().seekRevision).toBe(seekRevision + 1)
  // Second 100 lies within the same turn, yet a foreign seek releases the moment. The playback
  // itself must go on.
  session.scrub(100)
  await expect.element(button('Hear Speaker 1')).toBeVisible()
  await expect.poll(isPlaying).toBe(true)
})

test('nobody’s moment plays on when the strip has gone', async () => {
  show(...twoVoices)
  await button('Hear Speaker 1').click()
  await expect.poll(() => session.getSnapshot().playing).toBe(true)
  // Takes away the audio provider along with the strip.
  root.render(null)
  await expect.poll(() => session.getSnapshot().playing).toBe(false)
  expect(onHearing.mock.lastCall).toEqual([false])
})

test('how the strip was left is kept without the names that it was left for', async () => {
  show({ speaker: 'Wilhelmina' }, { speaker: 'Ada' })
  await button('Unfold').click()
  const kept = Object.entries(localStorage).filter(([key]) => key.startsWith('kw-speakers-'))
  expect(kept).toHaveLength(1)
  expect(kept.join()).not.toMatch(/Wilhelmina|Ada/)
  show({ speaker: 'Wilhelmina' }, { speaker: 'Ada' })
  await expect.element(button('Fold')).toBeVisible()
  // What was kept counts for the same speakers only: with Ruth in place of Wilhelmina the strip
  // starts folded.
  show({ speaker: 'Ruth' }, { speaker: 'Ada' })
  await expect.element(button('Unfold')).toBeVisible()
})

test('the strip is open while somebody has no name, and otherwise as it was left', async () => {
  show(...twoVoices)
  await button('Fold').click()
  await expect.element(button('Unfold')).toHaveFocus()
  // Folding by hand outweighs the missing names when the same speakers are shown again.
  show(...twoVoices)
  await expect.element(button('Unfold')).toBeVisible()
  show({ speaker: 'Speaker 1' }, { speaker: 'Ada' })
  await expect.element(button('Fold')).toBeVisible()
  show({ speaker: 'Ruth' }, { speaker: 'Ada' })
  await expect.element(button('Unfold')).toBeVisible()
  strip.current?.renameEverywhere('Ada')
  await expect.element(field('Ada')).toHaveFocus()
  // The name was selected, so typing replaces it instead of adding to it.
  await userEvent.keyboard('Eve')
  await expect.element(field('Ada')).toHaveValue('Eve')
  // Unfolding for a rename isn't remembered, unlike a press on the button.
  show({ speaker: 'Ruth' }, { speaker: 'Ada' })
  await expect.element(button('Unfold')).toBeVisible()
})
