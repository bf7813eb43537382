import { savedCodeColour, swatchChoices } from '../../shared/coding/codeColours'
import type { Code } from '../../shared/coding/codes'
import styles from './CodeSwatches.module.css'

interface CodeSwatchesProps {
  label: string
  code: Code
  onChoose: (colour: string) => void
}

/** The colours that a code can have, at one press. */
export function CodeSwatches({ label, code, onChoose }: CodeSwatchesProps) {
  const own = savedCodeColour(code.id, code.color).toLowerCase()
  return (
    <fieldset aria-label={label} className={styles.swatches}>
      {swatchChoices(own).map(([name, colour]) => (
        <button
          key={colour}
          type="button"
          title={name}
          aria-label={name}
          aria-pressed={colour === own}
          style={{ color: colour }}
          onClick={() => onChoose(colour)}
        />
      ))}
    </fieldset>
  )
}
