import { type FocusEvent, type KeyboardEvent, type SubmitEvent, useState } from 'react'
import { api } from '../frame/api'
import buttons from '../frame/controls/buttons.module.css'
import fields from '../frame/controls/fields.module.css'
import { Icon } from '../frame/controls/Icon'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import type { Change } from './nextSteps'
import styles from './ProjectTodo.module.css'

interface AddTaskProps {
  projectId: string
  change: Change
}

/** A field that stays open for the next task. */
export function AddTask({ projectId, change }: AddTaskProps) {
  const [text, setText] = useState<string>()
  const steady = useSteadyFocus<HTMLDivElement>()

  function add(event: SubmitEvent) {
    event.preventDefault()
    const task = text?.trim()
    if (!task) return
    setText('')
    // What could not be stored is there to be tried again, before what was typed since.
    const refused = (now = '') => [task, now].filter(Boolean).join(' ')
    const request = api.todos.add(projectId, task)
    request.catch(() => setText(refused))
    void change(request)
  }

  function pressKey(event: KeyboardEvent) {
    if (event.key !== 'Escape') return
    event.preventDefault()
    setText(undefined)
  }

  function leave({ currentTarget, relatedTarget }: FocusEvent) {
    if (!currentTarget.contains(relatedTarget) && !text?.trim()) setText(undefined)
  }

  if (text === undefined) {
    return (
      <div {...steady}>
        <button type="button" className={styles.add} onClick={() => setText('')}>
          <Icon name="plus" />
          Add task
        </button>
      </div>
    )
  }
  return (
    <div {...steady}>
      <form className={fields.row} onSubmit={add} onBlur={leave}>
        <input
          // biome-ignore lint/a11y/noAutofocus: the researcher has just asked for it.
          autoFocus
          className={fields.field}
          aria-label="Add a task"
          placeholder="Add a task…"
          autoComplete="off"
          value={text}
          onChange={({ target }) => setText(target.value)}
          onKeyDown={pressKey}
        />
        <button type="submit" className={buttons.button} disabled={!text.trim()}>
          Add
        </button>
      </form>
    </div>
  )
}
