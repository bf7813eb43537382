import { startTransition, useOptimistic } from 'react'
import { savedCodeColour, swatchChoices } from '../../shared/coding/codeColours'
import type { Code } from '../../shared/coding/codes'
import styles from './CodeSwatches.module.css'

interface CodeSwatchesProps {
  label: string
  code: Code
  /** Answers once it is stored, where that takes its time. */
  onChoose: (colour: string) => unknown
}

/** The colours that a code can have, at one press. */
export function CodeSwatches({ label, code, onChoose }: CodeSwatchesProps) {
  // Until the codebook has answered, the chosen one counts.
  const [own, show] = useOptimistic(savedCodeColour(code.id, code.color).toLowerCase())
  const choose = (colour: string) =>
    startTransition(async () => {
      show(colour)
      await onChoose(colour)
    })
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
          onClick={() => choose(colour)}
        />
      ))}
    </fieldset>
  )
}
