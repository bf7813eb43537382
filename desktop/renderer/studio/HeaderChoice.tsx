import { ChoiceRow } from '../frame/controls/ChoiceRow'

/** By which every reader remembers that its header stays. */
export const HEADER_KEY = 'kw-studio-header-pinned'

interface HeaderChoiceProps {
  stays: boolean
  onChange: (stays: boolean) => void
}

/** Whether what stands above a text folds away while one reads. */
export const HeaderChoice = ({ stays, onChange }: HeaderChoiceProps) => (
  <ChoiceRow
    label="Header"
    keys={['folds', 'stays']}
    value={stays ? 'stays' : 'folds'}
    name={(key) => (key === 'stays' ? 'Stays' : 'Folds')}
    onChoose={(key) => onChange(key === 'stays')}
  />
)
