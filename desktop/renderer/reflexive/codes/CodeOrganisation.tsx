/*
 * Shows a code's earlier names and offers to archive, merge or split it. Archiving only changes a
 * list of ids in the reflexive state, through road.act, and the same button takes it back. Merging
 * and splitting change the codebook itself through changeCodebook, and then goOnAtCode moves the
 * desk on to the code that received the passages.
 */
import { useState } from 'react'
import { joinIds } from '../../../shared/coding/codeCategories'
import type { Code } from '../../../shared/coding/codes'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { Select } from '../../frame/controls/Select'
import { firstClick } from '../../frame/firstClick'
import { useBusy, useDraft } from '../../studio/useWorkspace'
import { useCodes } from '../../study/useStored'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './CodeOrganisation.module.css'
import { changeCodebook, goOnAtCode } from './changeCodebook'
import { SplitCode } from './SplitCode'

/** What a code was called before, and the ways to end or divide it. */
export const CodeOrganisation = ({ code }: { code: Code }) => (
  <Fold title="Code history and organisation" data-organise-code="">
    <div className={styles.organisation}>
      <p className={fields.hint}>
        {code.previous_names?.length
          ? `Earlier names: ${code.previous_names.join(' · ')}`
          : 'No earlier names recorded.'}
      </p>
      <ArchiveCode code={code} />
      <MergeCode code={code} />
      <SplitCode code={code} />
    </div>
  </Fold>
)

function ArchiveCode({ code: { id } }: { code: Code }) {
  const { road } = useThemeDesk()
  // The state may lack the list, and then this is undefined, which reads as not archived.
  const isArchived = useDraft(road.controller, (state) => state.archivedCodeIds?.includes(id))
  // The new list is built from the state that act hands in, and the spread keeps all its other
  // fields. With 'a' and 'b' archived, restoring 'a' leaves just 'b'. A missing list counts as
  // empty.
  const toggle = () =>
    void road.act('Change code archive', ({ archivedCodeIds = [], ...state }) => ({
      ...state,
      archivedCodeIds: isArchived
        ? archivedCodeIds.filter((archivedId) => archivedId !== id)
        : joinIds(archivedCodeIds, [id]),
    }))
  return (
    <button type="button" className={buttons.button} onClick={firstClick(toggle)}>
      {isArchived ? 'Restore code' : 'Archive code'}
    </button>
  )
}

function MergeCode({ code: { id } }: { code: Code }) {
  const desk = useThemeDesk()
  const { projectId, controller, sayDone, fail } = desk.road
  const codes = useCodes(projectId).value ?? []
  const isBusy = useBusy(controller)
  const [intoId, setIntoId] = useState('')
  async function merge() {
    try {
      // The desk moves on inside the callback, once the merge has succeeded, so that the view
      // leaves the code that was merged away. If the merge throws, that step is skipped, the desk
      // stays at this code, and the failure is told below.
      await changeCodebook(projectId, async () => {
        await api.codebook.merge(projectId, id, intoId)
        goOnAtCode(desk, intoId)
      })
      // Awaited inside the try, so a failure here is reported in the same way as one of the merge.
      await sayDone('Codes merged, with their theme links.')
    } catch (failure) {
      fail(failure)
    }
  }
  // The button waits for a chosen code and for the controller to be idle. The code itself is left
  // out of the choices, as it cannot be merged into itself.
  return (
    <div className={fields.group}>
      <span className={fields.label}>Merge into another code</span>
      <div className={fields.row}>
        <Select
          aria-label="Merge code into"
          value={intoId}
          onChange={({ target }) => setIntoId(target.value)}
        >
          <option value="">Choose a code</option>
          {codes
            .filter((other) => other.id !== id)
            .map((other) => (
              <option key={other.id} value={other.id}>
                {other.name}
              </option>
            ))}
        </Select>
        <button
          type="button"
          className={buttons.button}
          disabled={isBusy || !intoId}
          onClick={() => void merge()}
        >
          Merge codes
        </button>
      </div>
      <p className={fields.hint}>Move source and theme links together. Undo restores both codes.</p>
    </div>
  )
}
