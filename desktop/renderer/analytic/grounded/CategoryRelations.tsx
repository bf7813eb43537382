import { type FormEvent, useState } from 'react'
import type { AnalyticState, CategoryRelation } from '../../../shared/analytic/analyticState'
import { inUse } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { useFocusBeside } from '../../frame/useFocusBeside'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { Field } from '../../studio/Field'
import { type StudioRoad, useDraft } from '../../studio/useWorkspace'
import { recordIn } from '../../study/recordIn'
import styles from './CategoryRelations.module.css'

interface CategoryRelationsProps {
  road: StudioRoad<AnalyticState>
  categoryId: string
}

/** How a category is related to others, in the researcher's words, and what speaks for it. */
export function CategoryRelations({ road, categoryId }: CategoryRelationsProps) {
  const relations = useDraft(road.controller, (draft) => draft.relations)
  const focus = useSteadyFocus<HTMLDivElement>()
  return (
    <div className={styles.relations} {...focus}>
      {relations
        .filter(({ fromId, toId }) => fromId === categoryId || toId === categoryId)
        .map((relation) => (
          <Relation key={relation.id} road={road} relation={relation} />
        ))}
      <NewRelation road={road} categoryId={categoryId} />
    </div>
  )
}

interface RelationProps {
  road: StudioRoad<AnalyticState>
  relation: CategoryRelation
}

function Relation({ road, relation: { id, fromId, toId, label, memo } }: RelationProps) {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const nameOf = (id: string) => recordIn(categories, id)?.name ?? 'Unavailable category'
  const write = (memo: string) =>
    road.edit(
      (state) => ({
        ...state,
        relations: state.relations.map((one) => (one.id === id ? { ...one, memo } : one)),
      }),
      { label: 'Write relationship memo' },
    )
  const remove = () =>
    void road.act('Remove proposed relationship', (state) => ({
      ...state,
      relations: state.relations.filter((one) => one.id !== id),
    }))
  return (
    <div className={styles.relation}>
      <p>
        {nameOf(fromId)} <strong>{label}</strong> {nameOf(toId)}
      </p>
      <Field label="Relationship memo" value={memo} change={write} />
      <button type="button" className={buttons.quiet} disabled={road.busy} onClick={remove}>
        Remove relationship
      </button>
    </div>
  )
}

function NewRelation({ road, categoryId }: CategoryRelationsProps) {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const [label, setLabel] = useState('')
  const [toId, setToId] = useState('')
  const beside = useFocusBeside<HTMLFormElement>()

  async function add(event: FormEvent) {
    event.preventDefault()
    const id = crypto.randomUUID()
    const relation = { id, fromId: categoryId, toId, label: label.trim(), memo: '' }
    const isAdded = await road.act('Describe category relationship', (state) => ({
      ...state,
      relations: [...state.relations, relation],
    }))
    if (!isAdded) return
    setLabel('')
    setToId('')
  }

  return (
    <form {...beside} className={fields.row} onSubmit={add}>
      <input
        aria-label="Relationship label"
        placeholder="Describe the relationship"
        className={fields.field}
        autoComplete="off"
        value={label}
        onChange={(event) => setLabel(event.target.value)}
      />
      <Select
        aria-label="Related category"
        value={toId}
        onChange={({ target }) => setToId(target.value)}
      >
        <option value="">Choose a category</option>
        {inUse(categories)
          .filter(({ id }) => id !== categoryId)
          .map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
      </Select>
      <button
        type="submit"
        className={buttons.button}
        disabled={road.busy || !label.trim() || !toId}
      >
        Add relationship
      </button>
    </form>
  )
}
