/*
 * Drives a workspace controller with seeded random steps against a store that is late and
 * sometimes throws, and checks for 300 seeds that page and store end up agreeing. Steps are
 * started without being awaited while fake timers move on, so they can overlap with saves under
 * way. Then the store is mended, the controller flushed and refreshed, and the themes compared. An
 * undo pressed on two fresh steps ends each run.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ReflexiveState } from '../../shared/reflexive/reflexiveState'
import { addCodes, addTheme, changeTheme, takeOutCodes } from '../../shared/reflexive/themeChanges'
import { makeReflexiveState } from '../../testing/makeReflexiveState'
import { WorkspaceController } from './WorkspaceController'

/** The same numbers for the same seed. */
function dice(seed: number) {
  let state = seed
  return (sides: number): number => {
    // The product can pass 2 ** 53 and lose its lowest digits, but it is rounded alike each time,
    // so a seed still repeats its numbers.
    state = (state * 1103515245 + 12345) % 2 ** 31
    return Math.floor((state / 2 ** 31) * sides)
  }
}

const CODES = ['sea', 'home', 'work']

/** A store that answers late, fails at times, and can undo. */
function slowStudy(throwDice: (sides: number) => number) {
  let stored = addTheme(makeReflexiveState({ revision: '0' }), 'first', CODES)
  let revision = 0
  let isSound = false
  const before: ReflexiveState[] = []
  // Each write gets a new revision, whether it comes from the controller or from elsewhere, so
  // that a save expecting an older one is refused.
  const put = (state: ReflexiveState) => {
    revision += 1
    stored = { ...structuredClone(state), revision: String(revision) }
  }
  const answer = async () => {
    if (isSound) return
    await new Promise((resolve) => setTimeout(resolve, throwDice(400)))
    if (throwDice(4) === 0) throw new Error('The disk is full.')
  }
  const controller = new WorkspaceController<ReflexiveState>(
    {
      defaultLabel: 'Write',
      arrangeLabel: 'Arrange',
      exportRefusal: '',
      read: async () => structuredClone(stored),
      async save(_project, expected, state) {
        await answer()
        // Compared after the wait, so that a change made elsewhere in the meantime is noticed as
        // well.
        if (expected !== stored.revision) throw new Error('This study changed elsewhere.')
        before.push(stored)
        put(state)
        return structuredClone(stored)
      },
    },
    'tides',
    structuredClone(stored),
  )
  return {
    controller,
    stored: () => stored,
    undo: () =>
      controller.during(async () => {
        const last = before.pop()
        if (last) put(last)
      }),
    // Touches the introduction alone: the revision moves on while the themes stay comparable.
    changeElsewhere: () => put({ ...stored, introduction: `${stored.introduction}.` }),
    mend: () => {
      isSound = true
    },
  }
}

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const themesOf = ({ themes }: ReflexiveState) => themes

test('quick steps on a slow disk that fails at times lose no code and no word, and show what is stored', async () => {
  for (let seed = 1; seed <= 300; seed++) {
    const throwDice = dice(seed)
    const { controller, stored, undo, changeElsewhere, mend } = slowStudy(throwDice)
    const written = new Map<string, string>()
    const pick = () => {
      const { themes } = controller.get()
      return themes[throwDice(themes.length)]?.id ?? ''
    }
    for (let step = 0; step < 12; step++) {
      const themeId = pick()
      const deed = throwDice(8)
      if (deed < 2) {
        const made = `theme ${step}`
        void controller.act((state) => addTheme(state, made, [])).catch(() => undefined)
      } else if (deed < 4) {
        const code = CODES[throwDice(3)] ?? ''
        const from = controller.get().themes.find(({ codeIds }) => codeIds.includes(code))?.id ?? ''
        // Taken out before it is added, so the code ends in one theme even when the old and the
        // new one are the same.
        const move = (state: ReflexiveState) =>
          addCodes(takeOutCodes(state, [from], [code]), themeId, [code])
        // A step that fails may be lost, so the check below asks that each code is still there
        // once, not in which theme.
        void controller.act(move).catch(() => undefined)
      } else if (deed < 7) {
        written.set(themeId, `words ${step}`)
        controller.edit((state) =>
          changeTheme(state, themeId, () => ({ concept: `words ${step}` })),
        )
      } else changeElsewhere()
      // Up to 499 ms, against up to 399 for an answer: some steps come while a save still waits.
      await vi.advanceTimersByTimeAsync(throwDice(500))
    }
    await vi.advanceTimersByTimeAsync(10_000)
    mend()
    await controller.flush()
    // The seed stands on both sides so that a failure names its run.
    expect([seed, await controller.flush(), controller.getState()]).toEqual([seed, true, 'saved'])
    await controller.refresh()

    const shown = controller.get()
    expect([seed, themesOf(stored())]).toEqual([seed, themesOf(shown)])
    expect([seed, shown.themes.flatMap(({ codeIds }) => codeIds).sort()]).toEqual([
      seed,
      [...CODES].sort(),
    ])
    const concepts = new Map(shown.themes.map(({ id, concept }) => [id, concept]))
    for (const [id, words] of written)
      expect([seed, id, concepts.get(id)]).toEqual([seed, id, words])

    // Pressed while both steps wait, an undo takes back the last one.
    void controller.act((state) => addTheme(state, 'kept', []))
    void controller.act((state) => addCodes(state, 'kept', ['new']))
    await undo()
    // The theme `kept` remains, without the code `new`.
    expect([seed, themesOf(controller.get())]).toEqual([
      seed,
      themesOf(addTheme(shown, 'kept', [])),
    ])
  }
})
