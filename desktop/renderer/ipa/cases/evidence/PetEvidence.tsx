import { useMemo, useState } from 'react'
import type { Annotation } from '../../../../shared/coding/annotations'
import { isStatement } from '../../../../shared/ipa/caseStatements'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import text from '../../../frame/controls/text.module.css'
import { useRowsInReach } from '../../../frame/useRowsInReach'
import { useHeardAt } from '../../../study/useHeardAt'
import type { StudioDesk } from '../../StudioDesk'
import type { PersonalThemeEvidence } from './crossCaseEvidence'
import styles from './EvidencePanel.module.css'
import { Passage } from './Passage'

interface PetEvidenceProps {
  desk: StudioDesk
  pet: PersonalThemeEvidence
  caseLabel: string
  startsOpen: boolean
  showSource: (passage: Annotation) => void
}

/** A personal theme with its passages, drawn once it is opened. */
export function PetEvidence(props: PetEvidenceProps) {
  const { pet, caseLabel, startsOpen } = props
  const [isOpen, setOpen] = useState(startsOpen)
  const statements = useMemo(() => pet.annotations.filter(isStatement).length, [pet.annotations])
  const title = (
    <span className={styles.pet}>
      <strong title={pet.theme.name} className={text.twoLines}>
        {pet.theme.name}
      </strong>
      <span>{countOf(statements, 'statement')}</span>
      <small title={caseLabel} className={text.oneLine}>
        {caseLabel}
      </small>
    </span>
  )
  return (
    <Fold
      title={title}
      open={isOpen}
      className={styles.fold}
      onToggle={({ currentTarget }) => setOpen(currentTarget.open)}
    >
      {isOpen && <Passages {...props} />}
    </Fold>
  )
}

function Passages({ desk, pet, caseLabel, showSource }: PetEvidenceProps) {
  const { rows, end } = useRowsInReach(pet.annotations)
  const heardAt = useHeardAt(desk.project.id)
  return (
    <>
      <ul>
        {rows.map((passage) => (
          <Passage
            key={passage.id}
            desk={desk}
            passage={passage}
            detail={[caseLabel, `source passage ${passage.line_number}`, heardAt(passage)]
              .filter(Boolean)
              .join(' · ')}
            showSource={showSource}
          />
        ))}
      </ul>
      {end}
      <button
        type="button"
        className={buttons.button}
        onClick={() => desk.select({ kind: 'pet', id: pet.theme.name, tab: 'evidence' })}
      >
        Open personal theme
      </button>
    </>
  )
}
