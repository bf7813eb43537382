import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { temporaryDataFolder } from '../../testing/temporaryDataFolder'
import { userDataDir } from '../store/dataFolder'
import { setSetting } from '../store/settings'
import { installation, setInstallation } from './installation'
import {
  clearModelDir,
  getModelStatus,
  resolveModelForTranscription,
  selectModelDir,
} from './transcriptionModel'

temporaryDataFolder()
beforeEach(() => {
  vi.stubEnv('KW_BUNDLED_WHISPER_DIR', join(userDataDir(), 'bundled'))
  return () => vi.unstubAllEnvs()
})

const MODEL = {
  'model.bin': 'weights',
  'config.json': '{}',
  'tokenizer.json': '{}',
  'vocabulary.txt': '<|en|>',
}

/** A folder with a whole model, but for the files that are changed; null takes one away. */
function modelFolder(name: string, changed: Record<string, string | null> = {}): string {
  const folder = join(userDataDir(), name)
  mkdirSync(folder, { recursive: true })
  for (const [file, text] of Object.entries({ ...MODEL, ...changed })) {
    if (text !== null) writeFileSync(join(folder, file), text)
  }
  return folder
}

const problems: [what: string, changed: Record<string, string | null>, ...problems: string[]][] = [
  ['empty weights', { 'model.bin': '' }, 'model.bin is empty.'],
  [
    'a checkpoint of another layout',
    { 'model.bin': null, 'pytorch_model.bin': 'x', 'vocabulary.txt': null },
    'This looks like an original Whisper checkpoint',
    'vocabulary.txt (or vocabulary.json) is missing.',
  ],
  [
    'damaged settings and no tokenizer',
    { 'config.json': '{', 'tokenizer.json': null },
    'config.json is not valid JSON.',
    'tokenizer.json is missing.',
  ],
]
for (const [what, changed, ...expected] of problems) {
  test(`a folder with ${what} is refused, and an earlier choice stays`, () => {
    const chosen = modelFolder('chosen')
    selectModelDir(chosen)
    const path = modelFolder('other', changed)
    expect(selectModelDir(path)).toEqual({
      ok: false,
      path,
      problems: expected.map((problem) => expect.stringContaining(problem)),
    })
    expect(getModelStatus()).toMatchObject({ path: chosen, active: { path: chosen } })
  })
}

test('what is no folder gets one sentence', () => {
  const sentence = (path: string) => {
    const validation = selectModelDir(path)
    return validation.ok ? [] : validation.problems
  }
  const file = join(modelFolder('chosen'), 'model.bin')
  expect(sentence(' ')).toEqual(['No folder was chosen.'])
  expect(sentence(file)).toEqual([expect.stringContaining('This is a file, not a folder.')])
  expect(sentence(`${file}/x`)).toEqual([expect.stringContaining('The folder does not exist.')])
})

test('a model from a hub’s cache has the name it has there', () => {
  const revision = 'A1'.repeat(20)
  const name = (path: string) => {
    const validation = selectModelDir(modelFolder(path, { 'vocabulary.txt': '<|en|><|de|>' }))
    return validation.ok && [validation.model.name, validation.model.languages]
  }
  const multilingual = 'multilingual'
  expect(name(`models--owner--name--v2/snapshots/${revision}`)).toEqual(['name--v2', multilingual])
  expect(name(`models--name/snapshots/${revision}`)).toEqual([revision, multilingual])
  expect(name('whisper-tiny')).toEqual(['whisper-tiny', multilingual])
})

test('what is still missing is told with its place', () => {
  const [library, model] = ['the Python package faster-whisper', 'a model in desktop/']
  setSetting('worker_dir', userDataDir())
  expect(getModelStatus().missing).toContain(
    `still needs ${library} in python-worker/.venv and ${model}`,
  )
  mkdirSync(join(userDataDir(), '.venv/lib/python3.11/site-packages/faster_whisper'), {
    recursive: true,
  })
  expect(getModelStatus().missing).toContain(`still needs ${model}`)
  modelFolder('bundled')
  expect(getModelStatus().missing).toBeNull()
})

test('the chosen model comes before the one that comes along, and without any, the reason is told', () => {
  const chosen = modelFolder('chosen')
  const bundled = modelFolder('bundled')
  selectModelDir(` ${chosen} `)
  expect(resolveModelForTranscription()).toMatchObject({ path: chosen, source: 'custom' })
  rmSync(chosen, { recursive: true })
  const own = { path: bundled, name: 'bundled', source: 'bundled' }
  expect(resolveModelForTranscription()).toMatchObject(own)
  rmSync(bundled, { recursive: true })
  expect(resolveModelForTranscription).toThrow(
    'The custom transcription model can no longer be used: The folder does not exist. It may have been moved, renamed or deleted. No built-in',
  )
  clearModelDir()
  expect(resolveModelForTranscription).toThrow('No transcription model is available.')

  const source = installation()
  onTestFinished(() => setInstallation(source))
  setInstallation({ ...source, packaged: true, resourcesFolder: userDataDir() })
  expect(resolveModelForTranscription).toThrow('Reinstalling Kelpwick should restore them.')
  modelFolder('whisper-model')
  expect(resolveModelForTranscription()).toMatchObject({ name: 'whisper-small-int8' })
})

test('a larger model that somebody added comes before the one of the set-up, and has its own name', () => {
  const source = installation()
  onTestFinished(() => setInstallation(source))
  setInstallation({ ...source, applicationFolder: userDataDir() })
  vi.stubEnv('KW_BUNDLED_WHISPER_DIR', undefined)
  modelFolder('build-resources/whisper-base')
  expect(resolveModelForTranscription()).toMatchObject({ name: 'whisper-base', source: 'bundled' })
  const path = modelFolder('build-resources/whisper-small', { 'model.bin': 'heavier weights' })
  expect(resolveModelForTranscription()).toMatchObject({ name: 'whisper-small', path })
})
