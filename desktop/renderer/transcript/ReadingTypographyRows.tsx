/*
 * Draws one row of options for the size and one for the typeface, each typeface option set in its
 * own face. A choice goes to the owner's callback, which changes what is shown now, and then to
 * storage for later loads. The rows keep no state: the marked option follows the props, so the
 * owner has to pass the new value back.
 */
import { ChoiceRow } from '../frame/controls/ChoiceRow'
import {
  READING_FONT_KEYS,
  READING_FONTS,
  READING_PRESET_KEYS,
  READING_PRESETS,
  type ReadingFont,
  type ReadingPreset,
  rememberReadingFont,
  rememberReadingPreset,
} from './readingTypography'

export interface ReadingTypography {
  size: ReadingPreset
  font: ReadingFont
  onSizeChange: (size: ReadingPreset) => void
  onFontChange: (font: ReadingFont) => void
}

/** How transcripts are set, here and on every other reading screen from now on. */
export const ReadingTypographyRows = (props: ReadingTypography) => (
  <>
    <ChoiceRow
      label="Size"
      keys={READING_PRESET_KEYS}
      value={props.size}
      name={(key) => READING_PRESETS[key].label}
      onChoose={(size) => {
        props.onSizeChange(size)
        rememberReadingPreset(size)
      }}
    />
    <ChoiceRow
      label="Font"
      keys={READING_FONT_KEYS}
      value={props.font}
      name={(key) => READING_FONTS[key].label}
      style={(key) => ({ fontFamily: READING_FONTS[key].face })}
      onChoose={(font) => {
        props.onFontChange(font)
        rememberReadingFont(font)
      }}
    />
  </>
)
