/*
 * Lets a code's colour be set from swatches or from a free colour input. Both ways end in choose,
 * which queues an edit of the code's colour and flushes it at once under that code's key. A swatch
 * applies with one click, while the custom input only fills local state until its button is
 * pressed.
 */
import { useState } from 'react'
import { savedCodeColour } from '../../../shared/coding/codeColours'
import type { Code } from '../../../shared/coding/codes'
import { CodeSwatches } from '../../coding/CodeSwatches'
import { codeKey, queueCodeEdit, reflexiveCodeSaves } from '../../coding/reflexiveCodeSaves'
import buttons from '../../frame/controls/buttons.module.css'
import { Fold } from '../../frame/controls/Fold'
import { useUnsaved } from '../../frame/saving/useUnsaved'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './CodeColour.module.css'

/** The colour in which a code marks words and stands beside its name. */
export function CodeColour({ code }: { code: Code }) {
  const { projectId } = useThemeDesk().road
  const key = codeKey(projectId, code.id)
  const waiting = useUnsaved(reflexiveCodeSaves, key).value?.patch.color
  // An edit that still waits to be saved wins over the code's own colour. Trimming and lower case
  // make ' #AABBCC ' equal to '#aabbcc', so the comparisons below see no change where there is
  // none.
  const stored = (waiting ?? code.color).trim().toLowerCase()
  /** A colour that was looked for in place of the stored one, and is not applied yet. */
  const [picked, pick] = useState<{ colour: string; over: string }>()
  // A pick counts only while the colour it was made over is still the stored one. Picked over
  // #aabbcc, it is passed over once the stored colour has become #112233.
  const own = picked?.over === stored ? picked.colour : savedCodeColour(code.id, stored)
  function choose(color: string) {
    pick(undefined)
    queueCodeEdit({ projectId, codeId: code.id, patch: { color } })
    void reflexiveCodeSaves.flush(key)
  }
  return (
    <Fold title="Code colour">
      <div className={styles.colours}>
        <CodeSwatches
          label="Code colour swatches"
          code={{ ...code, color: stored }}
          onChoose={choose}
        />
        <label className={styles.own}>
          Custom colour
          <input
            type="color"
            aria-label="Custom code colour"
            value={/^#[0-9a-f]{6}$/i.test(own) ? own : '#5f7457'}
            onChange={({ target }) => pick({ colour: target.value, over: stored })}
          />
        </label>
        <button
          type="button"
          className={buttons.button}
          disabled={own === stored}
          onClick={() => choose(own)}
        >
          Apply colour
        </button>
      </div>
    </Fold>
  )
}
