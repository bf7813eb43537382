import { useState } from 'react'
import { DEFAULT_TODO_PREFS } from '../../shared/records/todos'
import { api } from '../frame/api'
import { prefersReducedMotion } from '../frame/motion/prefersReducedMotion'
import { useAtOnce } from '../frame/saving/useAtOnce'
import { useTodoPrefs } from '../study/useStored'
import { dismissSuggestion } from './dismissSuggestion'
import type { Change, SuggestedStep } from './nextSteps'

/** A little longer than the tick takes to be drawn. */
const TICK_MS = 380

interface FollowedUp {
  as: 'ticked' | 'accepted' | 'dismissed'
  /** The task that it has become, which shows once the tick is drawn. */
  todoId?: string
}

/** The suggested steps that were not dismissed, and what becomes of them. */
export function useSuggestions(
  projectId: string,
  suggested: readonly SuggestedStep[],
  change: Change,
) {
  const stored = useTodoPrefs(projectId)
  const [prefs, changePrefs] = useAtOnce(stored.value ?? DEFAULT_TODO_PREFS)
  /** By key, those whose own request runs. */
  const [followedUp, setFollowedUp] = useState<ReadonlyMap<string, FollowedUp>>(new Map())
  const isOn = prefs.show_suggestions

  async function followUp(key: string, as: FollowedUp['as'], work: () => Promise<void>) {
    if (followedUp.has(key)) return
    setFollowedUp((now) => new Map(now).set(key, { as }))
    await change(work())
    setFollowedUp((now) => new Map([...now].filter(([each]) => each !== key)))
  }

  /** It goes on to the end when the researcher has followed the link meanwhile. */
  async function becomeDone({ key, text }: SuggestedStep) {
    const drawn = new Promise((resolve) =>
      setTimeout(resolve, prefersReducedMotion() ? 0 : TICK_MS),
    )
    const { id } = await api.todos.add(projectId, text)
    setFollowedUp((now) => new Map(now).set(key, { as: 'ticked', todoId: id }))
    await api.todos.update(projectId, id, { done: true })
    await dismissSuggestion(projectId, key)
    await drawn
  }

  async function becomeTask({ key, text }: SuggestedStep) {
    await api.todos.add(projectId, text)
    await dismissSuggestion(projectId, key)
  }

  const isTicked = ({ key }: SuggestedStep) => followedUp.get(key)?.as === 'ticked'
  const isLeft = ({ key }: SuggestedStep) =>
    followedUp.get(key)?.as !== 'dismissed' && !prefs.dismissed.includes(key)
  // Those that were dismissed would show for a moment before that is known.
  const isKnown = stored.value !== undefined || stored.error !== undefined

  return {
    isOn,
    toggle: () =>
      change(
        changePrefs(
          (now) => ({ ...now, show_suggestions: !isOn }),
          api.todos.prefs.set(projectId, { show_suggestions: !isOn }),
        ),
      ),
    shown: isOn && isKnown ? suggested.filter((step) => isTicked(step) || isLeft(step)) : [],
    becoming: new Set([...followedUp.values()].map(({ todoId }) => todoId)),
    isTicked,
    tick: (step: SuggestedStep) => followUp(step.key, 'ticked', () => becomeDone(step)),
    accept: (step: SuggestedStep) => followUp(step.key, 'accepted', () => becomeTask(step)),
    dismiss: ({ key }: SuggestedStep) =>
      followUp(key, 'dismissed', () => dismissSuggestion(projectId, key)),
  }
}
