import { type FormEvent, useState } from 'react'
import type { AnalyticState, CategoryRelation } from '../../../shared/analytic/analyticState'
import { inUse } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { firstClick } from '../../frame/firstClick'
import { useEntered } from '../../frame/useEntered'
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
      <button type="button" className={buttons.quiet} onClick={firstClick(remove)}>
        Remove relationship
      </button>
    </div>
  )
}

function NewRelation({ road, categoryId }: CategoryRelationsProps) {
  const categories = useDraft(road.controller, (draft) => draft.categories)
  const [toId, setToId] = useState('')
  const beside = useFocusBeside<HTMLFormElement>()

  async function add(label: string): Promise<boolean> {
    if (!toId) return false
    const relation = { id: crypto.randomUUID(), fromId: categoryId, toId, label, memo: '' }
    const isAdded = road.act('Describe category relationship', (state) => ({
      ...state,
      relations: [...state.relations, relation],
    }))
    setToId('')
    if (await isAdded) return true
    setToId(toId)
    return false
  }
  const { field, isEmpty, enter } = useEntered(add)

  function submit(event: FormEvent) {
    event.preventDefault()
    void enter()
  }

  return (
    <form {...beside} className={fields.row} onSubmit={submit}>
      <input
        aria-label="Relationship label"
        placeholder="Describe the relationship"
        className={fields.field}
        {...field}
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
      <button type="submit" className={buttons.button} disabled={isEmpty || !toId}>
        Add relationship
      </button>
    </form>
  )
}
