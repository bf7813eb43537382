/*
 * Lets the user tick passages of a code, name a new code and move them there. Name and ticks are
 * local state until split sends them to the codebook through changeCodebook. After that the desk
 * goes on at the new code, and a message tells what was kept. The whole chain runs inside
 * useAttempt, which gives the busy flag that blocks the button and the error shown below it.
 */
import { useState } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { extractsWith } from '../../coding/extractsWith'
import { api } from '../../frame/api'
import buttons from '../../frame/controls/buttons.module.css'
import { Failure } from '../../frame/controls/Failure'
import { Fold } from '../../frame/controls/Fold'
import fields from '../../frame/controls/fields.module.css'
import { useAttempt } from '../../frame/saving/useAttempt'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useAnnotations } from '../../study/useStored'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './CodeOrganisation.module.css'
import { changeCodebook, goOnAtCode } from './changeCodebook'

/** Moves some of a code's passages to a code of their own. */
export function SplitCode({ code: { id } }: { code: Code }) {
  const desk = useThemeDesk()
  const { projectId, say } = desk.road
  const passages = extractsWith(useAnnotations(projectId).value, id)
  const { rows, end } = useRowsInReach(passages)
  const [name, setName] = useState('')
  // Ids of passages in the order in which they were ticked, not in that of the list. They are kept
  // apart from the rows, so a ticked passage still counts while its row is not drawn.
  const [chosen, choose] = useState<readonly string[]>([])
  const { isBusy: isSplitting, error, attempt } = useAttempt()

  const split = () =>
    attempt(async () => {
      // This is the new code that the split returns, not the one being split, and its id is needed
      // to go on there. The ticked ids are copied into a plain array, as the state is read-only.
      const code = await changeCodebook(projectId, () =>
        api.codebook.split(projectId, id, name, [...chosen]),
      )
      // Reached only once the change has succeeded. If it throws, neither the move to the new code
      // nor the message happens.
      goOnAtCode(desk, code.id)
      say(
        'Code split. Passage identities and theme links were retained. Undo restores the original code.',
      )
    })
  // Something has to stay on both sides: of four passages, one to three can be moved, but not all
  // four. A code with a single passage can therefore not be split. A name of nothing but spaces is
  // trimmed to an empty one and blocks the button too.
  const canSplit = name.trim() && chosen.length > 0 && chosen.length < passages.length
  return (
    <Fold title="Split this code">
      <div className={styles.organisation}>
        <p className={fields.hint}>
          Choose the passages to move to a new code. Other codes, source links and theme connections
          stay in place.
        </p>
        <input
          aria-label="Split code name"
          placeholder="New code name"
          className={fields.field}
          autoComplete="off"
          value={name}
          onChange={({ target }) => setName(target.value)}
        />
        <div className={styles.passages}>
          {rows.map(({ id, quote, transcript_title }) => (
            <label key={id}>
              <input
                type="checkbox"
                checked={chosen.includes(id)}
                onChange={({ target }) =>
                  choose(target.checked ? [...chosen, id] : chosen.filter((one) => one !== id))
                }
              />
              <span className={styles.quote}>“{quote}”</span>
              <small>{transcript_title}</small>
            </label>
          ))}
          {end}
        </div>
        <button
          type="button"
          className={buttons.button}
          disabled={!canSplit || isSplitting}
          onClick={() => void split()}
        >
          {isSplitting ? 'Splitting…' : `Move ${countOf(chosen.length, 'passage')} to new code`}
        </button>
        <p className={fields.hint}>
          Keep at least one passage in each code. Undo restores the original arrangement.
        </p>
        <Failure error={error} />
      </div>
    </Fold>
  )
}
