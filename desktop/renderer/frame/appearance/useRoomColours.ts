import { useEffect, useState } from 'react'

function readColours() {
  const style = getComputedStyle(document.documentElement)
  const token = (name: string) => style.getPropertyValue(name).trim()
  return {
    paper: token('--paper') || '#ffffff',
    /** Raised paper. */
    raised: token('--paper-raised') || '#ffffff',
    ink: token('--ink') || '#2b2a26',
    accent: token('--accent') || '#5f7457',
    faintInk: token('--ink-faint') || '#8a8378',
  }
}

/** The colours of the room as it is lit now, for what mixes its own from them. */
export function useRoomColours(): ReturnType<typeof readColours> {
  const [colours, setColours] = useState(readColours)
  useEffect(() => {
    const changed = () => setColours(readColours())
    // A change that dims in is painted after its event.
    const observer = new MutationObserver(changed)
    observer.observe(document.documentElement, {
      attributeFilter: ['data-theme', 'data-palette', 'data-contrast'],
    })
    addEventListener('kw-appearance-change', changed)
    return () => {
      observer.disconnect()
      removeEventListener('kw-appearance-change', changed)
    }
  }, [])
  return colours
}
