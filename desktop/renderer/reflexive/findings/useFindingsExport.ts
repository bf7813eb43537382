import { useState } from 'react'
import type { ReflexiveExportOptions } from '../../../shared/export/exportStyle'
import { loadWordStyle } from '../../export/exportPreferences'
import { api } from '../../frame/api'
import { saveBeforeExport } from '../../frame/saving/unsavedWork'
import { type Refusal, useSlowRequest } from '../../frame/useSlowRequest'

export type FindingsFormat = 'docx' | 'md'

/** Writes the findings into the study's exports. What became of the last time stays told while one goes on writing. */
export function useFindingsExport(projectId: string) {
  const [running, setRunning] = useState<FindingsFormat>()
  const [path, setPath] = useState('')
  const [refused, setRefused] = useState<Partial<Refusal>>({})
  const { ask } = useSlowRequest(setRefused)

  async function write(format: FindingsFormat, options: ReflexiveExportOptions) {
    await saveBeforeExport(projectId)
    const wordStyle = format === 'docx' ? { wordStyle: loadWordStyle() } : {}
    return api.reflexive.export(projectId, format, { ...options, ...wordStyle })
  }
  async function save(format: FindingsFormat, options: ReflexiveExportOptions) {
    setRunning(format)
    setRefused({})
    setPath('')
    const file = await ask(write(format, options), 'The findings could not be exported')
    setRunning(undefined)
    if (file) setPath(file.output_path)
  }
  return { running, path, refused, setRefused, save }
}

export type FindingsExport = ReturnType<typeof useFindingsExport>
