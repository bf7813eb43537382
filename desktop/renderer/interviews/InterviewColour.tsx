/*
 * Lets the user pick an interview’s colour from the shared tag colours, by fitting that list and
 * the stored value to what ColorDot takes.
 */
import { TRANSCRIPT_TAG_COLORS } from '../../shared/interviews/tagColours'
import { ColorDot } from '../frame/controls/ColorDot'

const PALETTE = TRANSCRIPT_TAG_COLORS.map(({ value }) => value)
/**
 * Looks up a label by its colour value.
 */
const NAMES = Object.fromEntries(TRANSCRIPT_TAG_COLORS.map(({ value, label }) => [value, label]))

interface InterviewColourProps {
  color: string | null
  /** Given an empty text for no colour. */
  onChange: (color: string) => void
}

/**
 * A stored null becomes an empty text, the same form in which onChange reports no colour.
 */
export const InterviewColour = ({ color, onChange }: InterviewColourProps) => (
  <ColorDot
    size={10}
    title="Interview colour"
    palette={PALETTE}
    names={NAMES}
    color={color ?? ''}
    onChange={onChange}
  />
)
