import { type PointerEvent, useCallback, useRef, useState } from 'react'
import {
  type ManuscriptItem,
  manuscriptItems,
  moveQuote,
  type ProseRun,
} from '../../../shared/reflexive/manuscript'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { changeTheme } from '../../../shared/reflexive/themeChanges'
import { themeName } from '../../../shared/reflexive/themes'
import { inThemeHue } from '../../coding/ThemeDot'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { controlsIn } from '../../frame/controlsIn'
import type { SharedState } from '../../frame/SharedState'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { GrowingField } from '../GrowingField'
import { usePassageServices } from '../passages/PassageServices'
import { useThemeDesk } from '../themes/ThemeDesk'
import { dragToPlace } from './dragToPlace'
import styles from './Manuscript.module.css'
import { ProseField } from './ProseField'
import { QuotationFigure } from './QuotationFigure'
import {
  dropQuotation,
  findQuotationPlaces,
  type QuotationPlace,
  writeRun,
} from './quotationActions'
import { reviewTheme } from './reviewTheme'
import type { WritingPlace } from './WritingPlace'

interface ManuscriptProps {
  theme: ReflexiveTheme
  place: SharedState<WritingPlace>
}

/** A theme of the findings as it is written: one's own words, and those of the participants between them. */
export function Manuscript({ theme, place }: ManuscriptProps) {
  const desk = useThemeDesk()
  const { hueOf } = usePassageServices()
  const scroller = useRef<HTMLElement>(null)
  const parent = desk.theme(theme.parentId ?? '')
  return (
    <section
      ref={scroller}
      aria-label="Findings writing"
      className={styles.page}
      style={inThemeHue(hueOf(theme.id))}
    >
      <div className={styles.sheet}>
        <header className={styles.head}>
          {parent && <p className={text.small}>Part of {themeName(parent)}</p>}
          <h2>{themeName(theme)}</h2>
          {theme.concept.trim() ? (
            <p className={styles.concept}>{theme.concept}</p>
          ) : (
            <p className={fields.hint}>
              No central organising concept yet.{' '}
              <button
                type="button"
                className={buttons.quiet}
                onClick={() => reviewTheme(desk, theme.id)}
              >
                Write it in Review
              </button>
            </p>
          )}
        </header>
        <Account theme={theme} place={place} scroller={scroller} />
        <Fold title="Summary and literature connections">
          <div className={styles.further}>
            <FurtherField
              theme={theme}
              part="summary"
              label="Theme summary"
              placeholder="The theme in a few sentences, for readers who skim."
            />
            <FurtherField
              theme={theme}
              part="literature"
              label="Literature connections"
              placeholder="Where this theme meets what others have written."
            />
          </div>
        </Fold>
      </div>
      <TopControl />
    </section>
  )
}

interface AccountProps extends ManuscriptProps {
  scroller: { readonly current: HTMLElement | null }
}

/** Of the nearest quotation: in a field, Undo would change words instead of bringing back what was taken out. */
function gripBeside(account: HTMLElement | null, before: number): HTMLElement | undefined {
  const controls = controlsIn(account)
  const isGrip = (control: HTMLElement) => control.matches('[data-grip]')
  return controls.slice(before).find(isGrip) ?? controls.slice(0, before).findLast(isGrip)
}

/** The paragraphs, and the quotations in their places. */
function Account({ theme, place, scroller }: AccountProps) {
  const desk = useThemeDesk()
  const { id, commentary } = theme
  const items = useKeptEqual(manuscriptItems(theme))
  const steady = useSteadyFocus<HTMLDivElement>(gripBeside)
  const [dragged, setDragged] = useState<{ extractId: string; place: QuotationPlace }>()
  const write = useCallback(
    (run: ProseRun, text: string) => writeRun(desk, id, run, text),
    [desk, id],
  )
  const account = steady.ref
  const drag = useCallback(
    (press: PointerEvent, extractId: string) => {
      if (!account.current) return
      dragToPlace(press, {
        surface: account.current,
        scroller: scroller.current ?? undefined,
        findPlaces: () => {
          const theme = desk.theme(id)
          return theme && account.current
            ? findQuotationPlaces(theme, account.current, extractId)
            : []
        },
        show: (place) => setDragged(place && { extractId, place }),
        drop: (place) => void dropQuotation(desk, id, extractId, place),
      })
    },
    [desk, id, account, scroller],
  )
  return (
    <div className={styles.account} {...steady}>
      {items.map((item, index) =>
        item.kind === 'quote' ? (
          <QuotationFigure
            key={item.id}
            themeId={id}
            extractId={item.id}
            commentary={commentary?.[item.id] ?? ''}
            canMoveUp={moveQuote(theme, item.id, -1) !== undefined}
            canMoveDown={moveQuote(theme, item.id, 1) !== undefined}
            isDragged={dragged?.extractId === item.id}
            onGrip={drag}
          />
        ) : (
          <ProseField
            key={`before ${item.beforeId ?? 'the end'}`}
            run={item}
            isFirst={index === 0}
            {...wordingOf(index, items)}
            place={place}
            onWrite={write}
          />
        ),
      )}
      {dragged && <div className={styles.dropLine} style={{ top: dragged.place.y }} />}
    </div>
  )
}

/** What a place to write is called, and what it says while it is empty. */
function wordingOf(index: number, items: readonly ManuscriptItem[]) {
  const isBlank = items.every((item) => item.kind === 'quote' || item.text === '')
  return {
    label: index === 0 ? 'Theme interpretation' : 'Theme interpretation, continued',
    placeholder:
      index === 0 && isBlank
        ? 'Develop your argument, moving between your reading and the participants’ words.'
        : 'Continue the argument…',
  }
}

interface FurtherFieldProps {
  theme: ReflexiveTheme
  part: 'summary' | 'literature'
  label: string
  placeholder: string
}

function FurtherField({ theme, part, label, placeholder }: FurtherFieldProps) {
  const { road } = useThemeDesk()
  return (
    <GrowingField
      label={label}
      placeholder={placeholder}
      value={theme[part] ?? ''}
      change={(text) =>
        road.edit((state) => changeTheme(state, theme.id, () => ({ [part]: text })))
      }
    />
  )
}
