import { type RefObject, useLayoutEffect } from 'react'
import { keepPlaced } from '../../../frame/dialogs/topLayer'
import { chosenBoxes, chosenText } from '../../chosenBoxes'
import { type PickerSize, placePicker } from '../../placePicker'

/** Keeps the picker beside the chosen words, wherever they are scrolled to. */
export function usePickerPlace(
  picker: RefObject<HTMLElement | null>,
  root: RefObject<HTMLElement | null>,
  /** Changes with whatever may ask for another place. */
  watch: string,
  size?: PickerSize,
): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another place is looked for when it changes.
  useLayoutEffect(() => {
    const [panel, page] = [picker.current, root.current]
    if (!panel || !page) return
    return keepPlaced(panel, chosenText(page), () => {
      const boxes = chosenBoxes(page)
      panel.toggleAttribute('data-placed', boxes !== undefined)
      if (!boxes) return
      const place = placePicker(boxes, panel.scrollHeight, size)
      panel.toggleAttribute('data-above', place.above)
      for (const name of ['left', 'top', 'width', 'maxHeight'] as const) {
        panel.style[name] = `${place[name]}px`
      }
    })
  }, [picker, root, watch, size])
}
