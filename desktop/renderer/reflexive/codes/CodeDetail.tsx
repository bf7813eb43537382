/*
 * Shows the code whose id the desk holds: its description editor, its organisation, the themes it
 * can be linked with, and its passages. CodeDetail looks the id up among the study's codes and
 * hands the record down to the parts. ThemesOfCode makes each theme a switch that links or unlinks
 * the code. With isCollection, the colour control and a hint are added, and the sources of the
 * passages are counted.
 */
import { inUse } from '../../../shared/coding/codeCategories'
import type { Code } from '../../../shared/coding/codes'
import { themeName } from '../../../shared/reflexive/themes'
import { CodeEditor } from '../../coding/CodeEditor'
import { ThemeDot } from '../../coding/ThemeDot'
import { useAskedCode } from '../../coding/useAskedCode'
import fields from '../../frame/controls/fields.module.css'
import { firstClick } from '../../frame/firstClick'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { recordIn } from '../../study/recordIn'
import { useCodes } from '../../study/useStored'
import { usePassageServices } from '../passages/PassageServices'
import { CodeDot } from '../themes/CodeTag'
import { useDesk, useThemeDesk, useThemes } from '../themes/ThemeDesk'
import { NewThemeButton } from '../themes/ThemePane'
import { linkCodes, takeOutCode } from '../themes/themeActions'
import { CodeColour } from './CodeColour'
import styles from './CodeDetail.module.css'
import { CodeOrganisation } from './CodeOrganisation'
import { CodeSources } from './CodeSources'

/** The code in hand: what it means, the themes that have it, and all that was coded with it. */
export function CodeDetail({ isCollection = false }: { isCollection?: boolean }) {
  const { road } = useThemeDesk()
  const codeId = useDesk((state) => state.codeId)
  const code = recordIn(useCodes(road.projectId).value, codeId)
  const asked = useAskedCode()
  // When no record is found for the id, nothing is drawn. The check stands after the hooks, which
  // React needs to run in the same order in each render.
  if (!code) return null
  // Keyed by the code, so that another code mounts everything below anew. Local state such as a
  // picked colour, a merge choice or ticked passages would otherwise carry over from the code
  // before.
  return (
    <div key={codeId} data-in-hand="" className={styles.detail}>
      <section aria-labelledby="code-in-hand" className={styles.part}>
        <h2 id="code-in-hand" className={styles.name}>
          <CodeDot codeId={codeId} />
          {code.name}
        </h2>
        <CodeEditor
          projectId={road.projectId}
          code={code}
          about="memo"
          isAsked={codeId === asked}
        />
        {isCollection && (
          <>
            <CodeColour code={code} />
            <p className={fields.hint}>A working analytic description, open to revision.</p>
          </>
        )}
        <CodeOrganisation code={code} />
      </section>
      <ThemesOfCode code={code} />
      <CodeSources code={code} countsSources={isCollection} />
    </div>
  )
}

/**
 * Offers each theme in use, linked or not, as one button. The two actions take their arguments the
 * other way round: linkCodes takes a list of codes and one theme, takeOutCode one code and a list
 * of themes.
 */
function ThemesOfCode({ code: { id, name } }: { code: Code }) {
  const desk = useThemeDesk()
  const { hueOf } = usePassageServices()
  const themes = inUse(useThemes())
  const steady = useSteadyFocus<HTMLElement>()
  return (
    <section aria-labelledby="themes-of-code" className={styles.part} {...steady}>
      <h3 id="themes-of-code">Themes it belongs to</h3>
      <ul className={styles.themes}>
        {themes.map((theme) => {
          // Membership is read from the theme's own list of code ids, so the button changes from
          // adding to removing as soon as that list has the code.
          const isLinked = theme.codeIds.includes(id)
          return (
            <li key={theme.id}>
              <button
                type="button"
                aria-label={isLinked ? `Remove ${name} from ${themeName(theme)}` : undefined}
                className={styles.theme}
                onClick={firstClick(
                  () =>
                    void (isLinked
                      ? takeOutCode(desk, id, [theme.id])
                      : linkCodes(desk, [id], theme.id)),
                )}
              >
                <ThemeDot id={theme.id} hue={hueOf(theme.id)} />
                <span>{themeName(theme)}</span>
                <small>{isLinked ? 'Linked · Remove' : 'Add'}</small>
              </button>
            </li>
          )
        })}
      </ul>
      <div>
        <NewThemeButton codeIds={[id]}>New theme from this code</NewThemeButton>
      </div>
    </section>
  )
}
