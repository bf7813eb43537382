import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { loadSprites } from './loadSprites'
import { DEFAULT_HINT } from './Run'
import { Runner } from './Runner'
import type { RunnerView } from './RunnerEngine'

const BEFORE_THE_FIRST: RunnerView = {
  phase: 'idle',
  score: 0,
  best: 0,
  newBest: false,
  hint: DEFAULT_HINT,
  milestone: 0,
}

export type RunnerAction = (runner: Runner) => void

/** The game in a part of the page, from its loading until the work that is waited for ends. */
export function useRunner(working: boolean) {
  const surface = useRef<HTMLDivElement>(null)
  const canvas = useRef<HTMLCanvasElement>(null)
  const [attempt, setAttempt] = useState(0)
  const [runner, setRunner] = useState<Runner>()
  const [failed, setFailed] = useState(false)
  const [view, setView] = useState(BEFORE_THE_FIRST)
  const focus = () => surface.current?.focus({ preventScroll: true })
  const { fail: failSound, ...sound } = useRunnerSound(runner, focus)

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt begins anew.
  useEffect(() => {
    let left = false
    let opened: Runner | undefined
    const fail = () => {
      if (left) return
      setRunner(undefined)
      setFailed(true)
    }
    focus()
    loadSprites()
      .then((sprites) => {
        if (left || !canvas.current) return
        const host = { changed: setView, failed: fail, soundFailed: failSound }
        opened = new Runner(canvas.current, sprites, host)
        setRunner(opened)
      })
      .catch(fail)
    return () => {
      left = true
      opened?.close()
    }
  }, [attempt])

  // Before the next paint, so that nothing offers a start that leads nowhere.
  useLayoutEffect(() => {
    if (!working) runner?.finish()
  }, [runner, working])

  const ready = working && runner !== undefined
  return {
    surface,
    canvas,
    view,
    failed,
    loaded: runner !== undefined,
    ready,
    /** Nothing is played behind somebody's back. */
    act: (action: RunnerAction) => {
      if (!ready || document.hidden || !document.hasFocus()) return
      focus()
      action(runner)
    },
    /** What may happen at any time, and takes no focus. */
    quietly: (action: RunnerAction) => runner && action(runner),
    retry: () => {
      setFailed(false)
      setView(BEFORE_THE_FIRST)
      setAttempt(attempt + 1)
    },
    sound,
  }
}

/** Silent at first. With the sound, the music comes too. */
function useRunnerSound(runner: Runner | undefined, focus: () => void) {
  const [isOn, turnOn] = useState(false)
  const [music, playMusic] = useState(true)
  const [failed, setFailed] = useState(false)
  useEffect(() => runner?.sound.setMusicEnabled(music), [runner, music])
  useEffect(() => runner?.sound.setEnabled(isOn), [runner, isOn])
  return {
    on: isOn,
    music,
    failed,
    switch: () => {
      turnOn(!isOn)
      setFailed(false)
      focus()
    },
    switchMusic: () => {
      playMusic(!music)
      focus()
    },
    fail: () => {
      turnOn(false)
      setFailed(true)
    },
  }
}

export type RunnerControl = ReturnType<typeof useRunner>
