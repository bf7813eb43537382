/*
 * Shows one statement in the margin, as a button with a menu or, while its key is the page's
 * `editing`, as an editor in the same place. What is typed goes to the shared `heldTexts` store
 * under a key for the statement and is written from there, so it outlives the editor. Button and
 * editor both read the held text before the stored one and therefore agree while a write is
 * pending. Ending an edit closes the editor first and stores afterwards; if storing fails, the
 * editor may come back.
 */
import { type CSSProperties, useEffect, useSyncExternalStore } from 'react'
import type { PageStatement } from '../../../shared/ipa/pageStatements'
import { transcriptKey } from '../../transcript/transcriptSaves'
import { heldKey, heldTexts } from '../heldTexts'
import { useDesk } from '../StudioDesk'
import { useIsRefused } from '../useHeldText'
import { isWriting } from './choosing'
import { endEdit } from './endEdit'
import { ItemEditor } from './ItemEditor'
import styles from './Margins.module.css'
import { type Page, usePage } from './Page'
import type { PageLook } from './PageLook'
import { removesOnKey } from './removeItem'
import { statementColours, themeOf } from './statementColours'
import { openStatementMenu, openThemeMenu } from './statementMenus'
import { removeStatement, rewriteStatement } from './statementsInPlace'

interface StatementItemProps {
  turnId: string
  statement: PageStatement
  about: string | undefined
  look: PageLook
  isFamily: boolean
  isVoiced: boolean
  /** Another statement is being written, on other words. */
  stepsBack: boolean
  tabIndex: number
}

/** An experiential statement in its margin. */
export function StatementItem(props: StatementItemProps) {
  const { turnId, statement, look, isFamily, isVoiced, stepsBack, tabIndex } = props
  const { key, annotation, span, whole, lost } = statement
  const { page } = look
  // Only one key can be `editing` at a time, so opening another item closes this one.
  const isEdited = usePage(page, (state) => state.editing === key)
  const held = useHeld(page, statement)
  // A held text wins even when it's empty, since `??` falls back to the stored one only when
  // nothing is held.
  const text = held ?? statement.text
  const theme = themeOf(statement, look)
  // An empty `dot` marks the statement as unheld and leaves the `--dot` variable unset.
  const { dot } = statementColours(statement, look)
  return (
    <div
      data-margin-key={key}
      data-kind="statement"
      data-from={span?.start}
      data-whole={whole || undefined}
      data-lost={lost || undefined}
      data-unheld={dot === '' || undefined}
      data-family={isFamily || undefined}
      data-voiced={isVoiced || undefined}
      data-editing={isEdited || undefined}
      data-step-back={stepsBack || undefined}
      className={styles.item}
      style={{ '--dot': dot || undefined } as CSSProperties}
    >
      {isEdited ? (
        <StatementEditor {...props} />
      ) : (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`Actions for statement: ${text}`}
          aria-description={props.about}
          aria-haspopup="menu"
          aria-keyshortcuts="Delete"
          className={styles.statement}
          onClick={({ currentTarget }) =>
            openStatementMenu(page, turnId, key, currentTarget.getBoundingClientRect())
          }
          onKeyDown={removesOnKey(page, turnId, () => removeStatement(page, turnId, statement))}
        >
          <bdi>{text}</bdi>
          {/* Not on a line of its own. */}
          <span aria-hidden="true" className={styles.dot}>
            {'\u00a0●'}
          </span>
        </button>
      )}
      {theme && annotation && !isEdited && (
        <button
          type="button"
          tabIndex={tabIndex}
          aria-label={`Personal theme: ${theme.name}`}
          aria-haspopup="menu"
          className={styles.theme}
          style={{ '--hue': theme.hue } as CSSProperties}
          onClick={({ currentTarget }) =>
            openThemeMenu(page, turnId, key, currentTarget.getBoundingClientRect())
          }
        >
          <small aria-hidden="true">PET</small> <span title={theme.name}>{theme.name}</span>
        </button>
      )}
      {lost && !isEdited && <small className={styles.lost}>words changed</small>}
    </div>
  )
}

/** The same as in the table: a text that waits there stands here too. */
function keyOf({ desk, interviewId }: Page, { key, annotation }: PageStatement): string {
  const interviewKey = transcriptKey(desk.project.id, interviewId)
  // A statement with an annotation is held under its own key. One without has a key like
  // `segment:turn-2`, and the prefix is taken off so that `turn-2` is left.
  return annotation
    ? heldKey(interviewKey, 'statement', key)
    : heldKey(interviewKey, 'own statement', key.replace('segment:', ''))
}

/**
 * Draws again whenever the held texts change. The snapshot is the text itself, a string, so React
 * sees equal values as unchanged; a new object at each call would make it render without end.
 */
const useHeld = (page: Page, statement: PageStatement): string | undefined =>
  useSyncExternalStore(heldTexts.subscribe, () => heldTexts.peek(keyOf(page, statement))?.text)

/** What is typed waits until it is stored, whatever becomes of its place on the page. */
function StatementEditor({ turnId, statement, look }: StatementItemProps) {
  const { page } = look
  const { desk } = page
  // The effect below depends on this key: should it change, the text under the former key is
  // flushed before the new one takes over.
  const key = keyOf(page, statement)
  const value = useHeld(page, statement) ?? statement.text
  const isRefused = useIsRefused(key)
  const isRestoring = useDesk(desk, (state) => state.isRestoring)

  // Whatever takes the editor away.
  useEffect(() => () => void heldTexts.flush(key), [key])

  // Ends the edit: drops what needn't be stored, closes the editor, then waits for the write.
  // `byKey` is passed on to `endEdit`, and `keeps` is false when the typing is to be given up.
  async function end({ byKey, keeps }: { byKey: boolean; keeps: boolean }) {
    const typed = heldTexts.peek(key)?.text.trim() ?? ''
    // Dropped when given up, blank, or the same as before apart from spaces at the ends: "Feels it
    // " over "Feels it" leaves nothing to write. An emptied editor therefore keeps the old
    // statement and doesn't remove it.
    if (!keeps || !typed || typed === statement.text) heldTexts.drop(key)
    // At once: the next keys are meant for the page.
    endEdit(page, statement.key, byKey)
    // `endEdit` has already run, so the wait doesn't hold up the page. The rest is for a write
    // that failed: its error is shown on the desk.
    if (await heldTexts.flush(key)) return
    desk.fail(heldTexts.getError(key))
    // Opens the editor again on the refused text, unless something else is being written by then,
    // which would lose its place.
    if (!isWriting(page)) page.set({ editing: statement.key })
  }
  return (
    <ItemEditor
      label="Experiential statement for turn"
      value={value}
      isInvalid={isRefused}
      readOnly={isRestoring}
      endsOnEnter
      onChange={(text) => {
        desk.forgetOffer()
        // Without a `write` nothing is held, and the editor goes on showing the earlier text.
        const write = rewriteStatement(page, turnId, statement)
        // Each change replaces the held text under the same key, together with the function that
        // can store it, so a later flush doesn't need this component.
        if (write) heldTexts.hold(key, { key, text, write })
      }}
      onEnd={(how) => void end(how)}
    />
  )
}
