/*
 * Offers two to four speakers in a select and hands the choice on as a number.
 */
import type { ComponentProps } from 'react'
import { Select } from '../frame/controls/Select'

/**
 * Both are replaced: the DOM gives the value as a string, and callers deal in numbers.
 */
interface SpeakerCountProps extends Omit<ComponentProps<'select'>, 'value' | 'onChange'> {
  count: number
  onChoose: (count: number) => void
}

/** The choice of how many people speak in a recording. */
export const SpeakerCount = ({ count, onChoose, ...select }: SpeakerCountProps) => (
  <Select {...select} value={count} onChange={({ target }) => onChoose(Number(target.value))}>
    <option value={2}>2: interviewer and participant</option>
    <option value={3}>3</option>
    <option value={4}>4</option>
  </Select>
)
