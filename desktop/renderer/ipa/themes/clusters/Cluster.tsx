import type { ArrangementGroup } from '../../../../shared/ipa/caseArrangements'
import { countOf } from '../../../../shared/plain/countOf'
import { sameName } from '../../../../shared/plain/sameName'
import buttons from '../../../frame/controls/buttons.module.css'
import { Failure } from '../../../frame/controls/Failure'
import fields from '../../../frame/controls/fields.module.css'
import { useAttempt } from '../../../frame/saving/useAttempt'
import { useSteadyFocus } from '../../../frame/useSteadyFocus'
import { clusterName } from './arrangements'
import styles from './Clusters.module.css'
import { Pile } from './Pile'
import type { Clusters } from './useClusters'

interface ClusterProps {
  clusters: Clusters
  group: ArrangementGroup
  index: number
  /** Told the id of the personal theme that a cluster became. */
  onAdopted: (petId: string) => void
}

/** Statements that may belong together. Once they have a name, they can become a personal theme. */
export function Cluster({ clusters, group, index, onAdopted }: ClusterProps) {
  const { id, name, statement_keys: keys } = group
  const { work, shown, change, changeCluster, reviewed, review } = clusters
  const steady = useSteadyFocus<HTMLDivElement>()
  const statements = work.statements.filter(({ key }) => keys.includes(key))
  const isWhole = statements.length === keys.length
  const isTheme = isWhole && statements.every(({ pet }) => pet && sameName(pet, name))
  return (
    <Pile
      clusters={clusters}
      target={id}
      label={clusterName(name, index)}
      keys={keys}
      head={
        <div className={styles.name}>
          <input
            id={`group-${id}`}
            aria-label={`Name for cluster ${index + 1}`}
            placeholder="Name this cluster when ready"
            autoComplete="off"
            className={fields.field}
            value={name}
            onChange={({ target }) => changeCluster(id, { name: target.value })}
          />
          <span className={styles.small}>{keys.length}</span>
        </div>
      }
    >
      <div {...steady}>
        {keys.length === 0 ? (
          <button
            type="button"
            className={`${buttons.quiet} ${styles.words}`}
            onClick={() => change({ groups: shown?.groups.filter((other) => other.id !== id) })}
          >
            Remove empty cluster
          </button>
        ) : reviewed === id ? (
          <Review clusters={clusters} group={group} onAdopted={onAdopted} />
        ) : isTheme ? (
          <p className={styles.small}>A personal theme of this interview.</p>
        ) : (
          <button
            type="button"
            disabled={!name.trim() || !isWhole}
            className={buttons.button}
            onClick={() => review(id)}
          >
            Develop as personal theme…
          </button>
        )}
      </div>
    </Pile>
  )
}

/** What will follow when a cluster becomes a personal theme. */
function Review({ clusters, group, onAdopted }: Omit<ClusterProps, 'index'>) {
  const { id, name, statement_keys: keys } = group
  const { error, attempt } = useAttempt()
  const moving = clusters.work.statements.filter(
    ({ key, pet }) => keys.includes(key) && pet && pet !== name,
  )
  const adopt = () =>
    attempt(async () => {
      const pet = await clusters.adopt(id)
      if (pet) onAdopted(pet.id)
    })
  return (
    <section aria-label="Review personal theme" className={styles.review}>
      <h3>{name}</h3>
      <p>
        {countOf(keys.length, 'statement')} will be linked to this personal theme in the builder
        above. Statements already in another theme will move here.
      </p>
      {moving.map(({ key, text, pet }) => (
        <p key={key} className={styles.small}>
          {text} · currently in {pet}
        </p>
      ))}
      <Failure error={error} />
      <div className={styles.ticked}>
        <button type="button" className={buttons.primary} onClick={() => void adopt()}>
          Save personal theme
        </button>
        <button type="button" className={buttons.quiet} onClick={() => clusters.review('')}>
          Keep clustering
        </button>
      </div>
    </section>
  )
}
