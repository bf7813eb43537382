/*
 * Lists the framework's categories that are not archived, each with its definition and those of
 * the material's codes that it holds. What a press on a code does depends on the pane: with words
 * chosen, the code goes to `codeChosen`; otherwise its id becomes the pane's filter. A code that
 * several categories hold stands under each of them and names the others.
 */
import type { FrameworkCategory } from '../../../../shared/framework/frameworkState'
import buttons from '../../../frame/controls/buttons.module.css'
import { Fold } from '../../../frame/controls/Fold'
import text from '../../../frame/controls/text.module.css'
import { codeChosen } from '../codingActions'
import type { ReaderProps } from '../ReaderProps'
import { useReader } from '../useReader'
import styles from './PlainSide.module.css'

/** The categories in use, with their codes to apply, or to find again. */
export function FrameworkReference({ pane, host, material }: ReaderProps) {
  // A host without a framework gives an empty list, and then each code is counted as outside.
  const categories = (host.framework ?? []).filter(({ archived }) => !archived)
  // Looks through the categories in use, so a code that is held by an archived one alone counts as
  // outside too. Of five codes with three in use here, `outside` is 2.
  const isOutside = (id: string) => !categories.some(({ codeIds }) => codeIds.includes(id))
  const outside = material.codes.filter(({ id }) => isOutside(id)).length
  return (
    <section aria-label="Framework reference" className={styles.part}>
      <h2>Current framework</h2>
      {categories.map((category) => (
        <Fold key={category.id} title={category.name}>
          <p>{category.definition}</p>
          {category.inclusion && <p>Include: {category.inclusion}</p>}
          {category.exclusion && <p>Exclude: {category.exclusion}</p>}
          {material.codes
            .filter(({ id }) => category.codeIds.includes(id))
            .map(({ id, name }) => (
              <CategoryCode
                key={id}
                pane={pane}
                id={id}
                name={name}
                others={categories.filter(
                  (other) => other !== category && other.codeIds.includes(id),
                )}
              />
            ))}
        </Fold>
      ))}
      <p className={text.small}>{outside} codes not yet in the framework</p>
    </section>
  )
}

interface CategoryCodeProps extends Pick<ReaderProps, 'pane'> {
  id: string
  name: string
  /** Categories that hold the code too. */
  others: readonly FrameworkCategory[]
}

function CategoryCode({ pane, id, name, others }: CategoryCodeProps) {
  const hasChosen = useReader(pane, ({ chosen }) => chosen !== undefined)
  const isCoding = useReader(pane, (state) => state.isCoding)
  const elsewhere = others.map((other) => other.name).join(', ')
  // With no other category, `elsewhere` is an empty string, which `&&` passes on as it is, so the
  // title gets no tail.
  const alsoIndexes = elsewhere && `; also indexes under ${elsewhere}`
  return (
    <p>
      <button
        type="button"
        className={buttons.button}
        disabled={isCoding}
        title={
          hasChosen ? `Apply to selected passage${alsoIndexes}` : 'Show passages for this code'
        }
        onClick={() => (hasChosen ? codeChosen(pane, { codeId: id }) : pane.set({ filter: id }))}
      >
        {hasChosen ? `${name} · Apply` : name}
      </button>
      {elsewhere && <span className={text.small}> also under: {elsewhere}</span>}
    </p>
  )
}
