/*
 * Runs a real `WorkspaceController` against a small store in memory, under fake timers. `study()`
 * makes both: an edit or an action changes the controller's copy at once, and `save` brings it to
 * the store, which counts up its revision and notes the step. The tests compare that copy, its
 * state, the noted steps and what is stored. With `slow()` the saves wait until `answer()` lets
 * them through, and `changeElsewhere()` moves the store on behind the controller's back.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { StudioMapLayout } from '../../shared/studio/methodWorkspace'
import { layoutStore } from '../map/layoutStore'
import { WorkspaceController } from './WorkspaceController'

interface Study {
  revision: string
  title: string
  themes: string[]
  layout?: StudioMapLayout
}

const arrange = 'Arrange map'

/** A store that checks revisions, and answers when the test says so. */
function study() {
  let stored: Study = { revision: '0', title: '', themes: [] }
  // Only accepted saves are noted, so a refused one leaves no trace here.
  const steps: [label: string, joins: boolean][] = []
  const replies: (() => void)[] = []
  let isSlow = false
  // Once slow, a save waits until its entry in `replies` is called; before that there is nothing
  // to wait for.
  const reply = () => (isSlow ? new Promise<void>((resolve) => replies.push(resolve)) : undefined)
  // Counts on from the stored revision, not from the one in `state`: '0' becomes '1'. The clone
  // keeps later changes to the caller's object out of the store.
  const put = (state: Study) => {
    stored = { ...structuredClone(state), revision: String(Number(stored.revision) + 1) }
    return stored
  }
  const controller = new WorkspaceController<Study>(
    {
      defaultLabel: 'Write',
      arrangeLabel: arrange,
      exportRefusal: '',
      read: async () => structuredClone(stored),
      async save(_project, expected, state, label, joins) {
        // The checks come after the wait, so a change elsewhere in the meantime makes this save
        // fail.
        await reply()
        if (expected !== stored.revision) throw new Error('This study changed elsewhere.')
        if (state.themes.includes('')) throw new Error('Give this theme a name.')
        steps.push([label, joins])
        return structuredClone(put(state))
      },
    },
    'tides',
    structuredClone(stored),
  )
  return {
    controller,
    steps,
    // Leaves out revision and layout, so that whole objects can be compared.
    stored: () => ({ title: stored.title, themes: stored.themes }),
    /** As another screen does, or an undo. */
    changeElsewhere: (patch: Partial<Study>) => put({ ...stored, ...patch }),
    slow: () => {
      isSlow = true
    },
    async answer() {
      // Lets the oldest waiting save through, if there is one. Advancing by 0 ms then runs the
      // promises that follow from it.
      replies.shift()?.()
      await vi.advanceTimersByTimeAsync(0)
    },
  }
}

const write = (title: string) => (state: Study) => ({ ...state, title })
const add = (theme: string) => (state: Study) => ({ ...state, themes: [...state.themes, theme] })
/**
 * Long enough for typing to be stored, while 600 ms are not: the first test edits again after 600
 * and still finds a single save.
 */
const pause = () => vi.advanceTimersByTimeAsync(650)

// Must come before `study()`, so that the controller's timers are fake ones from the start.
beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

test('typing is stored once after a pause, under the label of its last change', async () => {
  const { controller, steps, stored } = study()
  controller.edit(write('T'), { label: 'Name study' })
  await vi.advanceTimersByTimeAsync(600)
  controller.edit(write('Ti'))
  controller.edit(add('Sea'), { label: arrange })
  expect([controller.get().title, controller.getState()]).toEqual(['Ti', 'saving'])
  await pause()
  // The arranging came last, yet the step is called 'Write' after the edit before it. Arranging
  // gives its label only where it stands alone, as in the next save.
  expect([steps, stored().title, controller.getState()]).toEqual([[['Write', true]], 'Ti', 'saved'])
  controller.edit(add('Home'), { label: arrange })
  await pause()
  expect(steps.at(-1)).toEqual([arrange, true])
})

test('typing without a pause is stored after five seconds', async () => {
  const { controller, stored } = study()
  // Ten edits, 500 ms apart, leave no pause long enough to save. The last is made at 4.5 s, and
  // the wait after it ends at 5 s.
  for (let second = 0; second < 5; second += 0.5) {
    expect(stored().title).toBe('')
    controller.edit(write(`second ${second}`))
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(stored().title).toBe('second 4.5')
})

test('a word typed while a save is under way follows it, and is in the file once it says saved', async () => {
  const { controller, slow, answer, stored } = study()
  slow()
  controller.edit(write('one'))
  await pause()
  controller.edit(write('one two'))
  await answer()
  expect([controller.get().title, controller.getState(), stored().title]).toEqual([
    'one two',
    'saving',
    'one',
  ])
  // No pause is needed before this answer: the save of 'one two' follows the first one by itself.
  await answer()
  expect([stored().title, controller.getState()]).toEqual(['one two', 'saved'])
})

test('an action is a step of its own, after what was typed before it', async () => {
  const { controller, steps } = study()
  controller.edit(write('one'))
  await controller.act(add('Sea'), { label: 'Create theme' })
  // Typing is sent with `joins` true and an action with false. The waiting 'one' goes first,
  // though no pause has passed.
  expect(steps).toEqual([
    ['Write', true],
    ['Create theme', false],
  ])
})

test('actions that follow each other quickly are seen at once, and stored in their order', async () => {
  const { controller, steps, answer, slow } = study()
  slow()
  // Both are called before either is awaited, so the second starts while the first is still
  // unsaved.
  const acts = ['Sea', 'Home'].map((name) => controller.act(add(name), { label: name }))
  controller.edit(write('one'))
  expect(controller.get()).toMatchObject({ title: 'one', themes: ['Sea', 'Home'] })
  await answer()
  for (const act of acts) {
    await answer()
    await act
  }
  // The typing is missing because the clock has not moved on far enough to store it.
  expect(steps.map(([label]) => label)).toEqual(['Sea', 'Home'])
})

test('something new is stored apart from the typing around it, unless that has to mend it', async () => {
  const { controller, steps, stored } = study()
  const begin = { label: 'Add theme', isStep: true }
  controller.edit(write('one'))
  controller.edit(add('Sea'), begin)
  controller.edit(write('one two'))
  await pause()
  expect(steps).toEqual([
    ['Write', true],
    ['Add theme', false],
    ['Write', true],
  ])
  // The store refuses the empty name, so this step stays unsaved in the controller's copy.
  controller.edit(add(''), begin)
  await pause()
  expect(controller.getState()).toBe('error')
  // Also marked as a step, but stored together with the refused one: kept apart, the empty name
  // would have to go first and be refused again.
  controller.edit((state) => ({ ...state, themes: ['Sea', 'Home'] }), begin)
  await pause()
  expect([controller.getState(), stored().themes]).toEqual(['saved', ['Sea', 'Home']])
})

test('a refused action is taken out again, and later work is stored', async () => {
  const { controller, stored } = study()
  await expect(controller.act(add(''), { label: 'Create theme' })).rejects.toThrow('a name')
  // Unlike refused typing, a refused action leaves the copy as it was before, and no error stays
  // behind.
  expect([controller.get().themes, controller.getState()]).toEqual([[], 'saved'])
  controller.edit(write('one'))
  await pause()
  expect(stored()).toEqual({ title: 'one', themes: [] })
})

test('refused typing waits until it can be stored, and an action says why it waits too', async () => {
  const { controller, stored } = study()
  controller.edit(add(''))
  await pause()
  expect([controller.getState(), controller.get().themes]).toEqual(['error', ['']])
  // The action can't pass the typing that waits before it, so it fails for the same reason, and
  // its title 'one' is not stored later either.
  await expect(controller.act(write('one'))).rejects.toThrow('a name')
  controller.edit((state) => ({ ...state, themes: ['Sea'] }))
  await pause()
  expect([controller.getState(), stored()]).toEqual(['saved', { title: '', themes: ['Sea'] }])
})

test('a letter typed during an undo is laid over what the undo brings back', async () => {
  const { controller, stored, changeElsewhere } = study()
  await controller.act(add('Sea'))
  await controller.during(async () => {
    controller.edit(write('still writing'))
    await pause()
    // The pause has passed, but inside `during` nothing is saved: a save here would get between
    // the undo and what it changes.
    expect(stored().title).toBe('')
    changeElsewhere({ themes: [] })
  })
  expect(controller.get()).toMatchObject({ title: 'still writing', themes: [] })
  await pause()
  expect(stored()).toEqual({ title: 'still writing', themes: [] })
})

test('an undo keeps the study busy until the last one that was asked for is done; a step doesn’t', async () => {
  const { controller } = study()
  const busy: boolean[] = []
  // Notes the busy state at each notice, so a short flicker between the two undos would show.
  controller.subscribe(() => busy.push(controller.isBusy()))
  await controller.act(add('Sea'))
  expect(busy).not.toContain(true)
  const undo = () => controller.during(async () => expect(controller.isBusy()).toBe(true))
  await Promise.all([undo(), undo()])
  // From the first true on, the list must be all the trues and then one false, as in true, true,
  // false.
  expect(busy.slice(busy.indexOf(true))).toEqual([...busy.filter(Boolean), false])
})

test('an undo that waits for a slow disk takes back nothing typed since it was asked for', async () => {
  const { controller, slow, answer, steps, stored } = study()
  slow()
  controller.edit(write('before'), { label: 'Name study' })
  // Its callback runs only once the typing from before is stored, and that save is still waiting
  // for its answer.
  const undone = controller.during(async () => expect(stored().title).toBe('before'))
  await vi.advanceTimersByTimeAsync(0)
  controller.edit(add('Sea'), { label: 'Add theme' })
  await answer()
  await undone
  // 'Sea' was typed during the wait: it is not yet a step when the undo runs, and it is still in
  // the copy afterwards.
  expect([steps, controller.get().themes]).toEqual([[['Name study', true]], ['Sea']])
  await pause()
  await answer()
  expect([stored().themes, controller.getState()]).toEqual([['Sea'], 'saved'])
})

test('an undo takes back no place on the map, and the places are stored again', async () => {
  const { controller, steps, stored, changeElsewhere } = study()
  const places = layoutStore(controller, arrange)
  const stand = (x: number) => places.save(40, { sea: { x, y: 0 } }, '')
  stand(1)
  await controller.act(add('Sea'))
  stand(500)
  await controller.during(async () => {
    changeElsewhere({ themes: [], layout: { spacing: 40, positions: { sea: { x: 1, y: 0 } } } })
  })
  // The store went back to x 1, while the copy keeps 500. The two now differ, which is why another
  // save under the arranging label follows.
  expect(controller.get().layout?.positions).toEqual({ sea: { x: 500, y: 0 } })
  await pause()
  expect([steps.at(-1), stored().themes, controller.getState()]).toEqual([
    [arrange, true],
    [],
    'saved',
  ])
})

test('trying again after a change elsewhere keeps both, and ours where they meet', async () => {
  const { controller, stored, changeElsewhere } = study()
  // The store moves on to revision '1' while the controller still expects '0', so the next save is
  // refused.
  changeElsewhere({ title: 'theirs', themes: ['Sea'] })
  controller.edit(write('ours'))
  await pause()
  expect([controller.getState(), controller.get().title]).toEqual(['error', 'ours'])
  // Trying again takes in the theme from elsewhere, which we had not touched, and lays our title
  // over theirs.
  expect(await controller.flush()).toBe(true)
  expect(stored()).toEqual({ title: 'ours', themes: ['Sea'] })
})

test('work goes on after a job has changed what is stored, also what was on its way meanwhile', async () => {
  const { controller, changeElsewhere, slow, answer, stored } = study()
  changeElsewhere({ title: 'By a job' })
  await controller.expire()
  expect(controller.get().title).toBe('By a job')
  await controller.act(add('Sea'))

  slow()
  const added = controller.act(add('Sky'))
  // Lets the save get as far as the store, where it waits with the revision that it knew.
  await vi.advanceTimersByTimeAsync(0)
  changeElsewhere({ title: 'By another' })
  void controller.expire()
  // The first answer lets that save run into the newer revision and fail; the second is for the
  // one sent in its place, with 'Sky' added to the job's title.
  await answer()
  await answer()
  await added
  expect(stored()).toEqual({ title: 'By another', themes: ['Sea', 'Sky'] })
})

test('what changes nothing is not stored, so that a redo stays possible', async () => {
  const { controller, steps } = study()
  controller.edit(write(''))
  controller.edit(write('x'))
  // Back at the stored title before the pause is over, so nothing is left to save.
  controller.edit(write(''))
  await controller.act((state) => state)
  await pause()
  expect([steps, controller.getState()]).toEqual([[], 'saved'])
})

test('an older answer never takes back what was stored since it was asked for', async () => {
  const { controller } = study()
  // Not awaited yet: it is asked for while the stored title is still empty, and 'newer' is stored
  // before its answer is used.
  const refreshed = controller.refresh()
  controller.edit(write('newer'))
  await controller.flush()
  await refreshed
  expect(controller.get().title).toBe('newer')
})

test('what is typed while passages change is laid over what the store then says', async () => {
  const { controller, changeElsewhere, stored } = study()
  controller.edit(write('Before'))
  await controller.beside(async () => {
    // What was typed before is stored first, without a pause; 'After' then waits until the
    // callback is done.
    expect(stored().title).toBe('Before')
    changeElsewhere({ themes: ['Fallen'] })
    controller.edit(write('After'))
    await pause()
    expect(stored().title).toBe('Before')
  })
  await pause()
  expect(stored()).toEqual({ title: 'After', themes: ['Fallen'] })
})

test('words that the store refuses don’t hold up coding', async () => {
  const { controller, changeElsewhere } = study()
  controller.edit(add(''))
  await controller.beside(async () => changeElsewhere({ title: 'Coded' }))
  // The callback ran although the typing before it can't be stored, where `act` would have been
  // rejected. The empty theme is kept, laid over the new title.
  expect(controller.get()).toMatchObject({ title: 'Coded', themes: [''] })
  expect(controller.getState()).toBe('error')
})
