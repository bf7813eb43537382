import { useId } from 'react'
import type { GroupTheme } from '../../../../shared/ipa/ipaThemes'
import fields from '../../../frame/controls/fields.module.css'
import { useUnsaved } from '../../../frame/saving/useUnsaved'
import { type StudioDesk, useDesk } from '../../StudioDesk'
import styles from './Findings.module.css'
import { memoKey, memoSaves } from './memoSaves'

interface GroupMemoProps {
  desk: StudioDesk
  get: GroupTheme
}

/** The researcher's account of a group theme, saved as it is written. */
export function GroupMemo({ desk, get }: GroupMemoProps) {
  const { id: projectId } = desk.project
  const key = memoKey(projectId, get.id)
  const unsaved = useUnsaved(memoSaves, key).value
  // What is typed while a change is undone would bring that back.
  const isRestoring = useDesk(desk, (state) => state.isRestoring)
  const id = useId()
  return (
    <>
      <label htmlFor={id} className={fields.label}>
        Group memo
      </label>
      <textarea
        id={id}
        rows={3}
        aria-label={`Group memo: ${get.name}`}
        placeholder="Develop your account of this theme…"
        className={styles.memo}
        readOnly={isRestoring}
        value={unsaved?.memo ?? get.memo}
        onChange={({ target }) => {
          desk.forgetOffer()
          memoSaves.queue(key, { projectId, getId: get.id, memo: target.value })
        }}
        onBlur={() => void memoSaves.flush(key)}
      />
    </>
  )
}
