import type { CodeCategory } from '../../../shared/coding/codeCategories'
import buttons from '../../frame/controls/buttons.module.css'
import fields from '../../frame/controls/fields.module.css'
import text from '../../frame/controls/text.module.css'
import { firstClick } from '../../frame/firstClick'
import { sayAloud } from '../../frame/sayAloud'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import styles from './LinkedCodes.module.css'

interface LinkedCodesProps {
  projectId: string
  category: CodeCategory
  onUnlink: (codeId: string) => void
  /** Said while there are none. */
  none: string
}

/** The codes that a category gathers, each with the way out of it. */
export function LinkedCodes({ projectId, category, onUnlink, none }: LinkedCodesProps) {
  const codes = useCodes(projectId).value
  const focus = useSteadyFocus<HTMLFieldSetElement>()
  return (
    <fieldset aria-label="Linked codes" className={styles.codes} {...focus}>
      {category.codeIds.length === 0 && <p className={fields.hint}>{none}</p>}
      {category.codeIds.map((id) => {
        const name = recordIn(codes, id)?.name
        return (
          <span key={id} className={styles.code}>
            <span title={name} className={text.twoLines}>
              {name ?? (codes && 'Unavailable code')}
            </span>
            <button
              type="button"
              aria-label={`Unlink ${name ?? 'this code'} from ${category.name}`}
              className={buttons.icon}
              onClick={firstClick(() => {
                onUnlink(id)
                sayAloud(`Took “${name ?? 'the code'}” out of “${category.name}”.`)
              })}
            >
              ×
            </button>
          </span>
        )
      })}
    </fieldset>
  )
}
