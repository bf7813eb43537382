/*
 * Shows the account and episode that picked passages go to, and passes the picked ones to
 * PickedBar for adding or clearing. All state comes from the desk, so the text, the hint and the
 * bar agree on one target.
 */
import fields from '../../../frame/controls/fields.module.css'
import text from '../../../frame/controls/text.module.css'
import { PickedBar } from '../../../studio/PickedBar'
import type { AccountDesk } from './useAccountDesk'

/** Where passages go, and what can be done with those that are picked. */
export function PassagesTarget({ desk }: { desk: AccountDesk }) {
  const { target, episode, picked, setPicked, link } = desk
  // Without an account in hand both paragraphs are left out, and the bar gets no target name.
  return (
    <>
      {target && (
        <p className={`${text.small} ${text.twoLines}`}>
          Adding to <strong>{target.name.trim() || 'Unnamed'}</strong>
          {episode && (
            <>
              {' · '}
              <strong>{episode.name}</strong>
            </>
          )}
        </p>
      )}
      {target && !episode && (
        <p className={fields.hint}>
          Choose an episode in this account, or start one from a passage.
        </p>
      )}
      <PickedBar
        picked={picked}
        target={episode?.name}
        onAdd={link}
        onClear={() => setPicked([])}
      />
    </>
  )
}
