import buttons from '../../frame/controls/buttons.module.css'
import { LazyFold } from '../../frame/controls/LazyFold'
import { Field } from '../../studio/Field'
import { useDraft } from '../../studio/useWorkspace'
import type { FrameworkHost } from '../FrameworkHost'
import styles from './FrameworkAccount.module.css'

interface IntroductionProps {
  host: FrameworkHost
  onCompare: (categoryId: string) => void
}

/** The opening of the account, with what was written about each category to return to. */
export function Introduction({ host: { road }, onCompare }: IntroductionProps) {
  const findings = useDraft(road.controller, (draft) => draft.findings)
  const categories = useDraft(road.controller, (draft) => draft.categories)
  return (
    <>
      <h2>Your interpretative account</h2>
      <Field
        prose
        label="Interpretative account"
        placeholder="Develop your account across cases and categories."
        value={findings}
        change={(findings) =>
          road.edit((state) => ({ ...state, findings }), { label: 'Write framework findings' })
        }
      />
      <div>
        {categories
          .filter(({ comparison }) => comparison.trim())
          .map(({ id, name, comparison }) => (
            <LazyFold key={id} title={name}>
              {() => (
                <div className={styles.note}>
                  <p>{comparison}</p>
                  <button type="button" className={buttons.button} onClick={() => onCompare(id)}>
                    Return to comparison
                  </button>
                </div>
              )}
            </LazyFold>
          ))}
      </div>
    </>
  )
}
