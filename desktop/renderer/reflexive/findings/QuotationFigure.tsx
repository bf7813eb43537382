import { memo, type PointerEvent } from 'react'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { firstClick } from '../../frame/firstClick'
import { useFocusBeside } from '../../frame/useFocusBeside'
import { languageOf } from '../../study/languageOf'
import { useAnnotation } from '../../study/useStored'
import { GrowingField } from '../GrowingField'
import { usePassageServices } from '../passages/PassageServices'
import { PlayPassage } from '../passages/PlayPassage'
import { Speaker } from '../passages/Speaker'
import { useThemeDesk } from '../themes/ThemeDesk'
import { pressOnGrip } from './pressOnGrip'
import styles from './QuotationFigure.module.css'
import { stepQuotation, takeOutQuotation } from './quotationActions'

interface QuotationFigureProps {
  themeId: string
  extractId: string
  commentary: string
  canMoveUp: boolean
  canMoveDown: boolean
  isDragged: boolean
  onGrip: (press: PointerEvent, extractId: string) => void
}

/** A passage quoted in the account, with what the researcher makes of it. */
export const QuotationFigure = memo(function QuotationFigure(props: QuotationFigureProps) {
  const { themeId, extractId, commentary, canMoveUp, canMoveDown, isDragged, onGrip } = props
  const desk = useThemeDesk()
  const { road } = desk
  const { openSource } = usePassageServices()
  const extract = useAnnotation(road.projectId, extractId)
  const beside = useFocusBeside<HTMLElement>()

  const move = (step: -1 | 1) => void stepQuotation(desk, themeId, extractId, step)
  return (
    <figure
      data-quotation={extractId}
      data-dragged={isDragged || undefined}
      className={styles.quotation}
    >
      <header className={styles.head}>
        <button
          type="button"
          data-grip=""
          aria-label="Move this quotation. Drag it, or press Option with the up or down arrow."
          className={styles.grip}
          onPointerDown={(press) => onGrip(press, extractId)}
          onKeyDown={(event) => pressOnGrip(event, move)}
        >
          ⋮⋮
        </button>
        {extract && (
          <>
            <Speaker extract={extract} />
            <span className={styles.tools}>
              <PlayPassage extract={extract} />
              <button type="button" onClick={() => void openSource(extract, { autoPlay: false })}>
                Read in context
              </button>
            </span>
          </>
        )}
      </header>
      {extract ? (
        <blockquote lang={languageOf(extract)} className={styles.quote}>
          “{extract.quote.trim()}”
        </blockquote>
      ) : (
        <p role="status" className={styles.gone}>
          This passage is no longer in the study. Take it out, or the findings can’t be exported.
        </p>
      )}
      <GrowingField
        label="Commentary on this quotation"
        hidesLabel
        placeholder="How does this passage advance or complicate your argument?"
        className={styles.commentary}
        value={commentary}
        change={(text) =>
          road.edit((state) =>
            changeTheme(state, themeId, ({ commentary }) => ({
              commentary: { ...commentary, [extractId]: text },
            })),
          )
        }
      />
      <footer {...beside} className={styles.tools}>
        <button type="button" disabled={!canMoveUp} onClick={() => move(-1)}>
          Move up
        </button>
        <button type="button" disabled={!canMoveDown} onClick={() => move(1)}>
          Move down
        </button>
        <button
          type="button"
          onClick={firstClick(() => void takeOutQuotation(desk, themeId, extractId))}
        >
          Take out
        </button>
      </footer>
    </figure>
  )
})
