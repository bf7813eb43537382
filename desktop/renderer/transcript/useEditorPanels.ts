import { useRef, useState } from 'react'

/** Something of the screen that can be shown or put away. */
export interface Toggle {
  isShown: boolean
  toggle: () => void
}

function useToggle(): Toggle {
  const [isShown, setShown] = useState(false)
  return { isShown, toggle: () => setShown(!isShown) }
}

/** What can be opened above the lines. A panel that the interview has nothing for is left out. */
export function useEditorPanels(has: { pseudonyms: boolean; recording: boolean }) {
  const pseudonyms = useToggle()
  const tips = useToggle()
  const [isIdentifying, setIdentifying] = useState(false)
  const speakerCount = useRef<HTMLSelectElement>(null)

  /** The panel can be further down than the window reaches: the focus brings it into view. */
  function identify() {
    setIdentifying(true)
    requestAnimationFrame(() => speakerCount.current?.focus())
  }
  const identification = {
    isShown: isIdentifying,
    speakerCount,
    open: identify,
    close: () => setIdentifying(false),
  }
  return {
    pseudonyms: has.pseudonyms ? pseudonyms : undefined,
    tips,
    identification: has.recording ? identification : undefined,
  }
}

export type OpenPanels = ReturnType<typeof useEditorPanels>
