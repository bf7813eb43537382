/*
 * Makes the functions that a code's card calls to change it. Each request goes through `act` under
 * a label that names the change and the code. Merging and deleting follow the same path: check,
 * ask, send, and put the card away only when that succeeded. The lists are those of the render
 * that called this, and they are only read.
 */
import type { Annotation } from '../../../shared/coding/annotations'
import { codeInUse } from '../../../shared/coding/codeInUse'
import type { Code } from '../../../shared/coding/codes'
import { extractsWith } from '../../coding/extractsWith'
import { findOrAddTheme } from '../../coding/findOrAddTheme'
import { api } from '../../frame/api'
import { confirmDialog } from '../../frame/dialogs/confirmDialog'
import { recordIn } from '../../study/recordIn'
import type { CardDraft } from '../cards/useCardDraft'
import { besides, type useOpenCard } from '../cards/useOpenCard'
import type { useActions } from '../useActions'

/** What can be done with the codes of a codebook. The next one in the list takes the focus of one that goes. */
export function codeActions(
  projectId: string,
  { act, refuse }: Pick<ReturnType<typeof useActions>, 'act' | 'refuse'>,
  cards: ReturnType<typeof useOpenCard>,
  codes: readonly Code[],
  annotations: readonly Annotation[] | undefined,
  shown: readonly Code[],
) {
  /** Takes away the card of a code that is gone. What was being written on it comes back with it. */
  function putAway({ id }: Code, heir: string | undefined) {
    // The order matters: `close` asks for the focus on the card's own button, which is about to
    // go, so the heir has to be asked for after it. Without an heir the second call does nothing.
    // The draft is left in its store.
    cards.close(id)
    cards.focus(heir)
  }

  return {
    close: ({ id }: Code) => cards.close(id),
    // A colour is sent as soon as it is picked and never enters the draft.
    recolour: ({ id }: Code, color: string) =>
      act(`colour ${id}`, () => api.codebook.update(projectId, id, { color })),
    save: ({ id }: Code, draft: CardDraft) =>
      act(`save ${id}`, async () => {
        // There are three cases. An untouched theme is `undefined` and stays out of the patch, an
        // emptied or blank one becomes `''` and is sent to clear the link, and ` tide` becomes the
        // name of the theme that was found or added, such as `Tide`.
        const theme = draft.linked_theme?.trim()
        // Comes before the update, so that a code is not linked to a theme that could not be made.
        const linked_theme = theme && (await findOrAddTheme(projectId, theme))
        const linked = linked_theme !== undefined && { linked_theme }
        // `linked` comes last so that its name replaces the text as it was typed.
        await api.codebook.update(projectId, id, { ...draft, ...linked })
      }),
    async merge(code: Code, intoId: string) {
      const [from, into] = [recordIn(codes, code.id), recordIn(codes, intoId)]
      // Nothing is asked or sent unless both codes are in the list.
      if (!from || !into) return
      const isWanted = await confirmDialog({
        title: `Merge “${from.name}” into “${into.name}”?`,
        body: `Every passage coded “${from.name}” moves to “${into.name}”, and “${from.name}” is removed.`,
        confirmLabel: 'Merge codes',
      })
      if (!isWanted) return
      const merge = () => api.codebook.merge(projectId, from.id, into.id)
      const told = `“${from.name}” merged into “${into.name}”.`
      // The focus goes to the code that took the passages over, not to a neighbour.
      if (await act(`merge ${from.id}`, merge, told)) putAway(from, into.id)
    },
    async remove(code: Code) {
      const { length: uses } = extractsWith(annotations, code.id)
      // Refused before the question. Such a code can still be merged into another.
      if (uses > 0) {
        refuse(codeInUse(code.name, uses))
        return
      }
      const isWanted = await confirmDialog({
        title: `Delete the code “${code.name}”?`,
        body: 'No passage is coded with it. Its definition and memo go with it.',
        confirmLabel: 'Delete code',
        danger: true,
      })
      if (!isWanted) return
      // Taken from the shown codes, since a hidden one has no button to focus. Of a, b and c,
      // deleting b leads to c, and deleting c leads back to b.
      const heir = besides(shown, code.id)
      const remove = () => api.codebook.remove(projectId, code.id)
      if (await act(`delete ${code.id}`, remove, `“${code.name}” deleted.`)) putAway(code, heir)
    },
  }
}

export type CodeActions = ReturnType<typeof codeActions>
