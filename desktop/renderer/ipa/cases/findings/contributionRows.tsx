import type { ReactNode } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import { countOf } from '../../../../shared/plain/countOf'
import type { ComparisonCase } from '../../../../shared/studio/comparisonCases'
import { extractsIn } from '../../../coding/extractsWith'
import { Icon } from '../../../frame/controls/Icon'
import text from '../../../frame/controls/text.module.css'
import type { StudioDesk } from '../../StudioDesk'
import {
  annotationsOf,
  type CrossCaseEvidence,
  type GroupThemeEvidence,
  type PersonalThemeEvidence,
  petsWithoutSubtheme,
  subthemePets,
} from '../evidence/crossCaseEvidence'
import type { EvidenceSelection } from '../evidence/EvidenceSelection'
import { Contribution } from './Contribution'
import styles from './ContributionTable.module.css'

export interface TableParts {
  desk: StudioDesk
  model: CrossCaseEvidence
  /** The interviews that have a column. */
  cases: readonly ComparisonCase[]
}

interface RowProps extends TableParts {
  target: EvidenceSelection
  title: string
  pets: readonly PersonalThemeEvidence[]
  annotations: readonly Annotation[]
  /** How far it stands in. */
  depth: number
  children: ReactNode
}

function Row({ desk, cases, target, title, pets, annotations, depth, children }: RowProps) {
  return (
    <tr>
      <th scope="row" data-depth={depth}>
        {children}
      </th>
      {cases.map((one) => (
        <td key={one.id}>
          <Contribution
            desk={desk}
            target={target}
            title={title}
            at={one}
            hasPet={pets.some(({ caseId }) => caseId === one.id)}
            annotations={extractsIn(annotations, one.id)}
          />
        </td>
      ))}
    </tr>
  )
}

interface GroupRowsProps extends TableParts {
  group: GroupThemeEvidence
  isOpen: boolean
  toggle: () => void
}

/** A group theme and, once it is opened, what it is made of. */
export function GroupRows({ group, isOpen, toggle, ...parts }: GroupRowsProps) {
  const { theme, pets, annotations } = group
  const { id, name, subthemes = [] } = theme
  return (
    <>
      <Row
        {...parts}
        target={{ kind: 'get', id }}
        title={name}
        pets={pets}
        annotations={annotations}
        depth={0}
      >
        <button
          type="button"
          aria-label={`${isOpen ? 'Collapse' : 'Expand'} group theme: ${name}`}
          title={name}
          aria-expanded={isOpen}
          className={text.twoLines}
          onClick={toggle}
        >
          <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} size={14} />
          {'\u00a0'}
          {name}
        </button>
        <small>Group theme · {countOf(pets.length, 'personal theme')}</small>
      </Row>
      {isOpen && (
        <>
          {subthemes.map((subtheme) => {
            const members = subthemePets(group, subtheme)
            const target = { kind: 'subtheme', id: subtheme.id, getId: id } as const
            return [
              <Row
                key={subtheme.id}
                {...parts}
                target={target}
                title={subtheme.name}
                pets={members}
                annotations={annotationsOf(members)}
                depth={1}
              >
                <button
                  type="button"
                  title={subtheme.name}
                  className={text.twoLines}
                  onClick={() => parts.desk.set({ evidence: target })}
                >
                  {subtheme.name}
                </button>
                <small>Subtheme{subtheme.divergent && ' · Marked divergent'}</small>
              </Row>,
              ...members.map((pet) => (
                <PetContribution
                  key={`${subtheme.id}/${pet.theme.id}`}
                  {...parts}
                  pet={pet}
                  depth={2}
                />
              )),
            ]
          })}
          {petsWithoutSubtheme(group).map((pet) => (
            <PetContribution key={pet.theme.id} {...parts} pet={pet} depth={1} />
          ))}
          {pets.length === 0 && (
            <tr>
              <td colSpan={parts.cases.length + 1} className={styles.none}>
                No personal themes linked to this group theme yet. Directly linked passages remain
                available above.
              </td>
            </tr>
          )}
        </>
      )}
    </>
  )
}

interface PetContributionProps extends TableParts {
  pet: PersonalThemeEvidence
  depth: number
}

export function PetContribution({ pet, depth, ...parts }: PetContributionProps) {
  const { theme, caseId, annotations } = pet
  const target = { kind: 'pet', id: theme.id } as const
  return (
    <Row
      {...parts}
      target={target}
      title={theme.name}
      pets={[pet]}
      annotations={annotations}
      depth={depth}
    >
      <button
        type="button"
        title={theme.name}
        className={text.twoLines}
        onClick={() => parts.desk.set({ evidence: target })}
      >
        {theme.name}
      </button>
      <small>
        <span title={parts.model.caseLabel(caseId)} className={text.twoLines}>
          {parts.model.caseLabel(caseId)} · Personal theme
        </span>
      </small>
    </Row>
  )
}
