import { useEffect, useState } from 'react'
import { loadMapFaces } from './measureWords'

/**
 * Waits for the faces that the words on the map are set in. The answer is another one whenever more of them have come:
 * what was measured before is then measured anew.
 */
export function useMapFaces(words: readonly string[]): string | undefined {
  const letters = [...new Set(words.join(''))].sort().join('')
  const [loaded, setLoaded] = useState<string>()
  useEffect(() => {
    let isLatest = true
    void loadMapFaces(letters).then(() => isLatest && setLoaded(letters))
    return () => {
      isLatest = false
    }
  }, [letters])
  return loaded
}
