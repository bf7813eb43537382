import { useEffect, useState } from 'react'
import { api } from '../frame/api'
import { decodeLevels } from './levels'

interface Loudness {
  recording: string
  levels: Float32Array
  rate: number
}

/** How loud a recording is; nothing while, or when, that isn't known. */
export function useLevels(projectId?: string, recording?: string | null): Loudness | undefined {
  const [loudness, setLoudness] = useState<Loudness>()
  useEffect(() => {
    if (!projectId || !recording) return
    let isWanted = true
    api.audio.waveform(projectId, recording).then(
      (found) => {
        if (!isWanted || !found) return
        setLoudness({ recording, levels: decodeLevels(found.levels), rate: found.rate })
      },
      // Without it, the thread shows who speaks alone.
      () => undefined,
    )
    return () => {
      isWanted = false
    }
  }, [projectId, recording])
  return loudness?.recording === recording ? loudness : undefined
}
