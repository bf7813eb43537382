/*
 * Draws the study's codes and the category pane from one set of steps, so that the codes picked in
 * the first go into a category created in the second.
 */
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import styles from './CategoryBuilder.module.css'
import type { CategoryHost } from './CategoryHost'
import { CategoryPane } from './CategoryPane'
import { StudyCodes } from './StudyCodes'
import { useCategorySteps } from './useCategorySteps'

/** Gathers the codes of a study in categories, and develops those. */
export function CategoryBuilder<Category extends CodeCategory>(props: CategoryHost<Category>) {
  // Called once for both panes: they have to share the same picked codes and target.
  const steps = useCategorySteps(props)
  const { picked, target } = steps
  // The pane gets the host's props first, so values from `steps` win where a name occurs in both.
  return (
    <div data-fills="" className={styles.builder}>
      <StudyCodes
        projectId={props.projectId}
        categories={steps.current}
        target={target}
        picked={picked}
        onPick={steps.setPicked}
        onLink={steps.link}
        onUse={steps.use}
        words={props.codeWords}
      />
      <CategoryPane
        {...props}
        select={steps.take}
        target={target?.id}
        open={steps.open}
        onOpen={steps.setOpen}
        picked={picked}
        message={steps.message}
        onMessage={steps.setMessage}
        onCreate={(name) => steps.create(name, '', picked)}
        onRevise={steps.revise}
      />
    </div>
  )
}
