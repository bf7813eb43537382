import type { CaseStatement } from '../../../../shared/ipa/caseStatements'
import type { PersonalTheme } from '../../../../shared/ipa/ipaThemes'
import { countOf } from '../../../../shared/plain/countOf'
import { SourceQuote } from '../../../coding/SourceQuote'
import buttons from '../../../frame/controls/buttons.module.css'
import { Icon } from '../../../frame/controls/Icon'
import text from '../../../frame/controls/text.module.css'
import { interviewLanguage } from '../../../study/languageOf'
import type { StudioDesk } from '../../StudioDesk'
import styles from './CaseComparison.module.css'

interface ComparedPetProps {
  desk: StudioDesk
  pet: PersonalTheme
  caseLabel: string
  /** Of the whole interview. */
  statements: readonly CaseStatement[]
  isTicked: boolean
  tick: () => void
  isOpen: boolean
  toggle: () => void
  showSource: (statement: CaseStatement) => void
}

/** A personal theme that can be selected, and opened to read what it was made of. */
export function ComparedPet(props: ComparedPetProps) {
  const { desk, pet, caseLabel, isTicked, tick, isOpen, toggle, showSource } = props
  const { name, summary, get } = pet
  const statements = props.statements.filter((statement) => statement.pet === name)
  return (
    <li data-ticked={isTicked || undefined} className={styles.pet}>
      <label className={styles.name}>
        <input
          type="checkbox"
          aria-label={`Select personal theme: ${name}`}
          checked={isTicked}
          onChange={tick}
        />
        <strong title={name} className={text.twoLines}>
          {name}
        </strong>
      </label>
      {summary && <p className={isOpen ? undefined : text.twoLines}>{summary}</p>}
      {get && (
        <p title={get} className={`${text.small} ${text.oneLine}`}>
          Group theme: {get}
        </p>
      )}
      <button type="button" aria-expanded={isOpen} className={styles.toggle} onClick={toggle}>
        {countOf(statements.length, 'experiential statement')}{' '}
        <Icon name={isOpen ? 'chevronDown' : 'chevronRight'} size={14} />
      </button>
      {isOpen && (
        <>
          <ul>
            {statements.map((statement) => (
              <li key={statement.key}>
                <button
                  type="button"
                  className={styles.statement}
                  onClick={() => showSource(statement)}
                >
                  {statement.text}
                </button>
                <SourceQuote
                  quote={statement.quote}
                  lang={interviewLanguage(desk.project.id, pet.transcript_id)}
                  detail={`${caseLabel} · source passage ${statement.line}`}
                  onClick={() => showSource(statement)}
                />
              </li>
            ))}
          </ul>
          <button
            type="button"
            className={buttons.button}
            onClick={() => desk.select({ kind: 'pet', id: name, tab: 'evidence' })}
          >
            Open personal theme
          </button>
        </>
      )}
    </li>
  )
}
