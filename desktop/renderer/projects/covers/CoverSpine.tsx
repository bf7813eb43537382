/*
 * Draws a thin strip in the colours of a study's cover, a darker edge of 3 pixels and then the
 * cloth. It draws nothing while there is no project or no cover for it.
 */
import type { ProjectMeta } from '../../../shared/study/projectRecords'
import styles from './CoverSpine.module.css'
import { clothColours } from './coverParts'
import { useStudyCover } from './useStudyCover'

/** A study's book from its narrow side, beside its name. */
export function CoverSpine({ project }: { project: ProjectMeta | undefined }) {
  const cover = useStudyCover(project?.id)
  if (!cover) return null
  const { ground, deep } = clothColours(cover.id)
  return (
    <span
      className={styles.spine}
      aria-hidden="true"
      style={{ background: `linear-gradient(to right, ${deep} 3px, ${ground} 3px)` }}
    />
  )
}
