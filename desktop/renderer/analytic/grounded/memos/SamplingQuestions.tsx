import { useState } from 'react'
import type { GroundedComparisonRecord } from '../../../../shared/analytic/analyticState'
import { inUse } from '../../../../shared/coding/codeCategories'
import { finder } from '../../../../shared/plain/finder'
import buttons from '../../../frame/controls/buttons.module.css'
import fields from '../../../frame/controls/fields.module.css'
import { Paged } from '../../../studio/Paged'
import styles from './LinkedMaterial.module.css'

interface SamplingQuestionsProps {
  comparisons: readonly GroundedComparisonRecord[]
  onOpen: (comparisonId: string) => void
}

/** What the comparisons still ask, to decide on whom to hear next. */
export function SamplingQuestions({ comparisons, onOpen }: SamplingQuestionsProps) {
  const [search, setSearch] = useState('')
  const wanted = search.trim()
  const isFound = finder(wanted)
  const questions = inUse(comparisons).filter(({ question }) => question.trim())
  const found = questions.filter(({ title, question }) => isFound(title, question))
  return (
    <section aria-label="Comparison questions" className={styles.material}>
      {questions.length > 0 && (
        <input
          type="search"
          aria-label="Find a comparison question"
          placeholder="Find a question"
          className={fields.field}
          value={search}
          onChange={({ target }) => setSearch(target.value)}
        />
      )}
      <Paged
        key={wanted}
        items={found}
        label="Comparison questions"
        idOf={({ id }) => id}
        draw={({ id, title, question }) => (
          <article className={styles.category}>
            <h3>{title?.trim() || 'Comparison question'}</h3>
            <p>{question}</p>
            <button type="button" className={buttons.button} onClick={() => onOpen(id)}>
              Open comparison memo
            </button>
          </article>
        )}
      />
      {found.length === 0 && (
        <p className={fields.hint}>
          {wanted
            ? 'No matching questions.'
            : 'Questions you write in active comparisons will appear here.'}
        </p>
      )}
    </section>
  )
}
