/*
 * Gathers the next steps of a study from three hooks: suggestions, lines agreed in supervision and
 * the researcher's own tasks. Each hook gets the same `change`, so their failures share one
 * message above the lists. The number in the title and the words for an empty list are worked out
 * from the same lists that are drawn below them.
 */
import { Failure } from '../frame/controls/Failure'
import { Section } from '../frame/controls/Section'
import text from '../frame/controls/text.module.css'
import track from '../frame/controls/track.module.css'
import { useSteadyFocus } from '../frame/useSteadyFocus'
import { useListError } from '../interviews/useListError'
import { ReadState } from '../study/ReadState'
import { useSupervision, useTodoPrefs, useTodos } from '../study/useStored'
import { AddTask } from './AddTask'
import { AgreedList } from './AgreedList'
import type { SuggestedStep } from './nextSteps'
import { OwnTodos } from './OwnTodos'
import styles from './ProjectTodo.module.css'
import { SuggestionList } from './SuggestionList'
import { useAgreedSteps } from './useAgreedSteps'
import { useOwnTodos } from './useOwnTodos'
import { useSuggestions } from './useSuggestions'

interface ProjectTodoProps {
  projectId: string
  suggested: readonly SuggestedStep[]
}

/** What to do next in a study: suggested, agreed in supervision, or written down. */
export function ProjectTodo({ projectId, suggested }: ProjectTodoProps) {
  const { error, change } = useListError()
  const suggestions = useSuggestions(projectId, suggested, change)
  const agreed = useAgreedSteps(projectId, change)
  const own = useOwnTodos(projectId, change)
  const steady = useSteadyFocus<HTMLDivElement>()
  // Each source is checked by itself, so one that can't be read is reported while the lists of the
  // others can still be drawn.
  const read = [useTodoPrefs(projectId), useSupervision(projectId), useTodos(projectId)]
  const damaged = read.filter(({ error }) => error !== undefined)

  // One that was just ticked off among the suggestions takes its place here once the tick is drawn.
  const todos = own.todos.filter(({ id }) => !suggestions.becoming.has(id))
  const steps = [...todos, ...agreed.steps]
  // Suggestions have no done state here, so each one shown counts as open: two open tasks, one
  // ticked line and one suggestion give 3.
  const open = steps.filter(({ done }) => !done).length + suggestions.shown.length
  // Ticked steps count too, so a list where everything is done isn't called empty. The words also
  // wait until agreed and own steps are read, since before that their lists may be empty merely
  // for want of an answer.
  const isEmpty = steps.length + suggestions.shown.length === 0
  return (
    <div {...steady}>
      <Section
        title="Next steps"
        count={open > 0 && <span className={styles.open}>{open}</span>}
        actions={
          <button
            type="button"
            role="switch"
            aria-checked={suggestions.isOn}
            className={styles.switch}
            onClick={suggestions.toggle}
          >
            Suggestions
            <span aria-hidden="true" className={track.track} />
          </button>
        }
      >
        {damaged.length > 0 && <ReadState of={damaged} waiting="" />}
        <Failure error={error.text} />
        {suggestions.shown.length > 0 && <SuggestionList {...suggestions} />}
        {agreed.steps.length > 0 && <AgreedList {...agreed} projectId={projectId} />}
        {todos.length > 0 && <OwnTodos {...own} todos={todos} />}
        {isEmpty && agreed.isRead && own.isRead && <p className={text.quiet}>Nothing to do yet.</p>}
        <AddTask projectId={projectId} change={change} />
      </Section>
    </div>
  )
}
