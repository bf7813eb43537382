import { useLayoutEffect, useRef } from 'react'
import { CALM_TAG_COLORS } from '../../shared/interviews/tagColours'
import type { Todo } from '../../shared/records/todos'
import { Tick } from '../frame/controls/Tick'
import { HoverPopover } from '../frame/menus/HoverPopover'
import styles from './OwnTodos.module.css'
import steps from './ProjectTodo.module.css'

/** Without grey, which says nothing. */
const COLOR_SWATCHES = CALM_TAG_COLORS.slice(0, 5)

interface OwnTodosProps {
  todos: readonly Todo[]
  tick: (todo: Todo) => void
  colour: (todo: Todo, color: string | null) => void
}

export const OwnTodos = ({ todos, tick, colour }: OwnTodosProps) => (
  <ul ref={useNewestInView(todos)} className={styles.own}>
    {todos.map((todo) => (
      <li key={todo.id} className={steps.step} data-done={todo.done || undefined}>
        <Tick label={todo.text} checked={todo.done} onClick={() => tick(todo)} />
        {todo.color && <span className={styles.dot} style={{ background: todo.color }} />}
        <div className={steps.words}>
          <span title={todo.text}>{todo.text}</span>
        </div>
        <TodoColour todo={todo} onChoose={(color) => colour(todo, color)} />
      </li>
    ))}
  </ul>
)

/** The list is higher than its room: what was just written down would stay out of sight. */
function useNewestInView(todos: readonly Todo[]) {
  const list = useRef<HTMLUListElement>(null)
  // Starts as the first list, so nothing scrolls when the tasks are first drawn.
  const known = useRef(todos)
  useLayoutEffect(() => {
    // With a and b known, the list a, c, b gives 1, which is also the place of its `li`, as each
    // task is one child. A task that arrives already done is passed over. If nothing was added the
    // result is -1, no child is found and nothing scrolls.
    const added = todos.findIndex(
      ({ id, done }) => !done && !known.current.some((todo) => todo.id === id),
    )
    // Only after the comparison: set any earlier, every task would be known already.
    known.current = todos
    list.current?.children[added]?.scrollIntoView({ block: 'nearest' })
  }, [todos])
  return list
}

interface TodoColourProps {
  todo: Todo
  onChoose: (color: string | null) => void
}

/**
 * A colour that is null, missing or empty counts as none: the trigger looks uncoloured and "None"
 * is the pressed choice.
 */
const TodoColour = ({ todo: { text, color }, onChoose }: TodoColourProps) => (
  <HoverPopover
    label="Colour"
    triggerLabel={`Colour of ${text}`}
    side="below"
    hoverOpens={false}
    className={styles.colour}
    panelClassName={styles.colours}
    trigger={
      <span
        className={color ? styles.swatch : styles.noColour}
        style={{ background: color ?? undefined }}
      />
    }
  >
    <div className={styles.swatches}>
      {COLOR_SWATCHES.map(({ value, label }) => (
        <button
          key={value}
          type="button"
          aria-label={label}
          title={label}
          aria-pressed={value === color}
          onClick={() => onChoose(value)}
        >
          <span className={styles.swatch} style={{ background: value }} />
        </button>
      ))}
      <button type="button" aria-pressed={!color} onClick={() => onChoose(null)}>
        None
      </button>
    </div>
  </HoverPopover>
)
