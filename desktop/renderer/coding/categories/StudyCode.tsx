import { type Dispatch, memo, type SetStateAction, useId, useState } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import buttons from '../../frame/controls/buttons.module.css'
import { Icon } from '../../frame/controls/Icon'
import text from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import { useFocusBeside } from '../../frame/useFocusBeside'
import { CodeEditor } from '../CodeEditor'
import { type Holder, Holders } from './Holders'
import styles from './StudyCode.module.css'

interface StudyCodeProps {
  projectId: string
  code: Code
  /** How many there are. */
  passages: number
  /** None for a code that is in no category. */
  holders: readonly Holder[] | undefined
  nowhere: string
  /** Name of the category that codes are added to. */
  target: string | undefined
  isLinked: boolean
  isPicked: boolean
  /** The researcher came here for it. */
  isAsked: boolean
  onPick: Dispatch<SetStateAction<string[]>>
  onLink: (codeIds: string[]) => void
  onUse: (code: Code) => void
}

/** One code of a study, with the ways to gather it. */
export const StudyCode = memo(function StudyCode(props: StudyCodeProps) {
  const { code, passages, target, isLinked, isPicked, isAsked, onPick, onLink } = props
  const [isOpen, setOpen] = useState(isAsked)
  const optionsId = useId()
  const beside = useFocusBeside<HTMLDivElement>()
  return (
    <li className={styles.code}>
      <div {...beside} className={styles.row}>
        <label className={styles.words}>
          <input
            type="checkbox"
            aria-label={`Select code: ${code.name}`}
            checked={isPicked}
            onChange={() =>
              onPick((picked) =>
                isPicked ? picked.filter((id) => id !== code.id) : [...picked, code.id],
              )
            }
          />
          <span className={text.twoLines}>{code.name}</span>
        </label>
        {target !== undefined && (
          <button
            type="button"
            aria-label={isLinked ? `Linked: ${code.name}` : `Add ${code.name} to ${target}`}
            title={isLinked ? undefined : `Add to ${target}`}
            className={`${buttons.quiet} ${isLinked ? styles.linked : ''}`}
            disabled={isLinked}
            onClick={() => onLink([code.id])}
          >
            {isLinked ? 'Linked' : '+'}
          </button>
        )}
        <button
          type="button"
          aria-label="Code options"
          aria-description={code.name}
          title="Code options"
          aria-expanded={isOpen}
          aria-controls={isOpen ? optionsId : undefined}
          className={buttons.icon}
          onClick={() => setOpen(!isOpen)}
        >
          <Icon name="chevronDown" />
        </button>
        <div className={styles.facts}>
          {countOf(passages, 'passage')}
          <Holders {...props} noun={['category', 'categories']} />
        </div>
      </div>
      {isOpen && (
        <div id={optionsId} className={styles.options}>
          <button
            type="button"
            className={buttons.button}
            onClick={firstClick(() => props.onUse(code))}
          >
            Use as a category
          </button>
          <CodeEditor
            projectId={props.projectId}
            code={code}
            about="short_definition"
            isAsked={isAsked}
          />
        </div>
      )}
    </li>
  )
})
