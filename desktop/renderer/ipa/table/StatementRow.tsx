import type { CSSProperties } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { statementFill } from '../../../shared/coding/statementColors'
import { statementDot } from '../../../shared/coding/statementDot'
import type { TranscriptSegment } from '../../../shared/transcript/transcriptDocument'
import { Icon } from '../../frame/controls/Icon'
import { heldKey } from '../heldTexts'
import type { Interview } from '../Interview'
import { openMenuUnder } from '../openMenu'
import { type StudioDesk, useDesk } from '../StudioDesk'
import { familyOf } from '../StudioState'
import { changeStatement } from '../statements'
import { themeTagItems } from '../themeItems'
import { useHeldText } from '../useHeldText'
import styles from './StatementCell.module.css'
import { storesOnEnter } from './storesOnEnter'
import type { TableLook } from './TableLook'
import { TextBox } from './TextBox'
import { statementItems } from './themeMenus'

interface StatementRowProps {
  desk: StudioDesk
  interview: Interview
  turn: TranscriptSegment
  statement: Annotation
  look: TableLook
}

/** One experiential statement, to be rewritten where it stands. */
export function StatementRow({ desk, interview, turn, statement, look }: StatementRowProps) {
  const { id, pet, note_text, color } = statement
  const isHot = useDesk(desk, (state) => state.hotStatement === id)
  const isLive = useDesk(desk, (state) => state.liveStatement === id)
  const isOfFamily = useDesk(desk, (state) => pet !== '' && familyOf(state) === pet)
  const { store, onKeyDown, ...box } = useHeldText({
    desk,
    key: heldKey(interview.key, 'statement', id),
    stored: note_text,
    canRestore: true,
    write: (open, text) => changeStatement(desk, open, turn, id, text),
  })
  const leave = () => {
    if (desk.get().hotStatement === id) desk.set({ hotStatement: '' })
  }
  const marker = statementDot(color)
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: lights up its words.
    <div
      className={styles.statement}
      data-hot={isHot || undefined}
      data-live={(isLive && !isHot) || undefined}
      data-family={isOfFamily || undefined}
      style={{ '--marker': marker, '--fill': statementFill(color) } as CSSProperties}
      onPointerEnter={() => desk.set({ hotStatement: id })}
      onPointerLeave={leave}
      onFocus={() => desk.set({ hotStatement: id })}
      onBlur={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) leave()
      }}
    >
      <TextBox
        {...box}
        rows={1}
        aria-label={`Experiential statement for turn ${turn.line_number}`}
        onKeyDown={storesOnEnter(store, onKeyDown)}
      />
      {pet && (
        <button
          type="button"
          aria-label={`Personal theme: ${pet}`}
          className={styles.tag}
          style={{ '--hue': look.hues.get(pet) ?? marker } as CSSProperties}
          onClick={({ currentTarget }) =>
            openMenuUnder(
              desk,
              currentTarget,
              'Personal theme',
              themeTagItems(desk, statement, look.pets, 'Keeps the statement and its source'),
            )
          }
        >
          <small>PET</small> <span title={pet}>{pet}</span>
        </button>
      )}
      <button
        type="button"
        aria-label={`Actions for statement: ${note_text}`}
        aria-haspopup="menu"
        className={styles.actions}
        onClick={({ currentTarget }) =>
          openMenuUnder(
            desk,
            currentTarget,
            'Statement actions',
            statementItems(desk, turn, statement, look.pets),
          )
        }
      >
        <Icon name="more" size={14} />
      </button>
    </div>
  )
}
