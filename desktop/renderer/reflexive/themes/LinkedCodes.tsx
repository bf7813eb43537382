import type { ReactNode } from 'react'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import fields from '../../frame/controls/fields.module.css'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { CodeTag, useCodeName } from './CodeTag'
import styles from './LinkedCodes.module.css'
import { useThemeDesk } from './ThemeDesk'
import { takeOutCode } from './themeActions'

interface LinkedCodesProps {
  theme: ReflexiveTheme
  /** What else can be done with each code. */
  tools?: (codeId: string) => ReactNode
  /** Says how to add codes while there are none. */
  children: string
}

/** The codes that a theme holds, each with the way out of it. */
export function LinkedCodes({ theme, tools, children }: LinkedCodesProps) {
  const steady = useSteadyFocus<HTMLFieldSetElement>()
  return (
    <fieldset aria-label="Linked codes" className={styles.codes} {...steady}>
      {theme.codeIds.map((codeId) => (
        <CodeTag key={codeId} codeId={codeId}>
          {tools?.(codeId)}
          <TakeOut theme={theme} codeId={codeId} />
        </CodeTag>
      ))}
      {theme.codeIds.length === 0 && <p className={fields.hint}>{children}</p>}
    </fieldset>
  )
}

function TakeOut({ theme, codeId }: { theme: ReflexiveTheme; codeId: string }) {
  const desk = useThemeDesk()
  return (
    <button
      type="button"
      aria-label={`Take ${useCodeName(codeId, 'missing code')} out of ${theme.name.trim() || 'this theme'}`}
      onClick={() => void takeOutCode(desk, codeId, [theme.id])}
    >
      ×
    </button>
  )
}
