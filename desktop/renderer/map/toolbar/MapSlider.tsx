import { type ComponentProps, useId } from 'react'
import styles from './MapControls.module.css'

interface MapSliderProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  /** What is seen; the accessible name says it in full. */
  title: string
  /** The value in a word. */
  told: string
  onSlide: (value: number) => void
}

export function MapSlider({ title, told, onSlide, ...slider }: MapSliderProps) {
  const id = useId()
  return (
    <div className={styles.slider}>
      <label htmlFor={id}>
        {title} <span>{told}</span>
      </label>
      <input
        {...slider}
        id={id}
        type="range"
        aria-valuetext={told}
        onChange={({ target }) => onSlide(target.valueAsNumber)}
      />
    </div>
  )
}
