import type { Annotation } from '../../../shared/coding/annotations'
import type { Code } from '../../../shared/coding/codes'
import { themesOf } from '../../../shared/coding/themesOf'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import type { ActionMenuItem } from '../../frame/menus/ActionMenu'
import { takeCodeOff, takeThemeOff, writeMemo } from '../extractEdits'
import { heldKey } from '../heldTexts'
import type { Interview } from '../Interview'
import { openMenuUnder } from '../openMenu'
import type { StudioDesk } from '../StudioDesk'
import { useHeldText, useIsRefused } from '../useHeldText'
import { AddButton } from './AddButton'
import styles from './CodingCells.module.css'
import type { TableLook } from './TableLook'
import { TextBox } from './TextBox'

interface CodingCellProps {
  extracts: readonly Annotation[]
  look: TableLook
}

interface CodesCellProps extends CodingCellProps {
  desk: StudioDesk
  turnId: string
}

export function CodesCell({ desk, turnId, extracts, look }: CodesCellProps) {
  const ids = [...new Set(extracts.flatMap(({ code_ids }) => code_ids))]
  const codes = ids.flatMap((id) => look.codes.find((code) => code.id === id) ?? [])
  return (
    <ul className={styles.codes}>
      {codes.map((code) => (
        <li key={code.id}>
          <button
            type="button"
            title={code.name}
            aria-haspopup="menu"
            className={styles.code}
            onClick={({ currentTarget }) =>
              openMenuUnder(desk, currentTarget, code.name, codeMenu(desk, code, extracts), {
                lights: { turnId, codeId: code.id },
              })
            }
          >
            <span className={styles.dot} style={{ background: code.color ?? undefined }} />
            {code.name}
          </button>
        </li>
      ))}
    </ul>
  )
}

/** What can be done with a code where it is applied. */
const codeMenu = (
  desk: StudioDesk,
  code: Code,
  extracts: readonly Annotation[],
): ActionMenuItem[] => [
  {
    id: 'show',
    label: 'Show its passages',
    select: () => desk.select({ kind: 'code', id: code.id }),
  },
  ...extracts
    .filter(({ code_ids }) => code_ids.includes(code.id))
    .map((extract) => ({
      ...takeOff(extract),
      select: () => void takeCodeOff(desk, extract.id, code),
    })),
]

const takeOff = ({ id, quote }: Annotation) => ({
  id,
  label: 'Take it off these words',
  detail: `“${quote}”`,
})

/** A theme that passages have by themselves can be taken off them; the others go with their codes. */
export function ThemeCell({ desk, extracts, look }: CodingCellProps & { desk: StudioDesk }) {
  const menuOf = (theme: string): ActionMenuItem[] =>
    extracts
      .filter((extract) => extract.theme === theme)
      .map((extract) => ({
        ...takeOff(extract),
        select: () => void takeThemeOff(desk, extract, 'theme'),
      }))
  return (
    <ul className={styles.codes}>
      {themesOf(extracts, look.codes).map((theme) => {
        const menu = menuOf(theme)
        return (
          <li key={theme}>
            {menu.length > 0 ? (
              <button
                type="button"
                aria-haspopup="menu"
                className={styles.code}
                onClick={({ currentTarget }) => openMenuUnder(desk, currentTarget, theme, menu)}
              >
                {theme}
              </button>
            ) : (
              <p className={styles.theme}>{theme}</p>
            )}
          </li>
        )
      })}
    </ul>
  )
}

interface MemoCellProps {
  desk: StudioDesk
  interview: Interview
  turn: TranscriptSegment
  memo: string
  isActive: boolean
}

export function MemoCell(props: MemoCellProps) {
  const { desk, interview, turn, memo, isActive } = props
  const key = heldKey(interview.key, 'memo', turn.id)
  const isRefused = useIsRefused(key)
  if (memo || isActive || isRefused) return <MemoBox {...props} textKey={key} />
  return (
    <AddButton
      desk={desk}
      cell={{ turnId: turn.id, field: 'memo' }}
      title="Memo for this turn"
      label={`Add a memo for turn ${turn.line_number}`}
    />
  )
}

function MemoBox({ desk, turn, memo, isActive, textKey }: MemoCellProps & { textKey: string }) {
  const { store: _store, ...box } = useHeldText({
    desk,
    key: textKey,
    stored: memo,
    write: (open, text) => writeMemo(open, turn, text),
  })
  return (
    <TextBox
      {...box}
      takesFocus={isActive}
      // It stays while it is empty, or written in anew after a failure.
      onFocus={() => desk.set({ activeCell: { turnId: turn.id, field: 'memo' } })}
      rows={2}
      aria-label={`Memo for turn ${turn.line_number}`}
      placeholder="Add memo…"
    />
  )
}
