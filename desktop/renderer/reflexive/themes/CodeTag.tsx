import type { ReactNode } from 'react'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import { usePassageServices } from '../passages/PassageServices'
import styles from './CodeTag.module.css'
import { useThemeDesk } from './ThemeDesk'

export const CodeDot = ({ codeId }: { codeId: string }) => (
  <span
    aria-hidden="true"
    className={styles.dot}
    style={{ background: usePassageServices().colourOf(codeId) }}
  />
)

/** What a code is called; nothing until that is known. */
export function useCodeName(codeId: string, missing = 'Unavailable code'): string | undefined {
  const codes = useCodes(useThemeDesk().road.projectId).value
  return recordIn(codes, codeId)?.name ?? (codes && missing)
}

/** A code that a theme holds, with what can be done to it there. */
export const CodeTag = ({ codeId, children }: { codeId: string; children?: ReactNode }) => (
  <span data-chip-code={codeId} className={styles.tag}>
    <CodeDot codeId={codeId} />
    <span className={styles.name}>{useCodeName(codeId)}</span>
    {children}
  </span>
)
