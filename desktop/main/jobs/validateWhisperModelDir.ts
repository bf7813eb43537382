import { readFileSync, type Stats, statSync } from 'node:fs'
import { basename, dirname, join, resolve } from 'node:path'
import type { ModelValidation, WhisperModelInfo } from '../../shared/jobs/transcription'

const VOCABULARIES = ['vocabulary.txt', 'vocabulary.json']

/** Whether a folder holds a speech-recognition model; if not, every reason why. */
export function validateWhisperModelDir(folder: string): ModelValidation {
  const path = resolve(folder.trim())
  const problems = folder.trim() ? problemsOf(path) : ['No folder was chosen.']
  if (problems.length > 0) return { ok: false, path, problems }
  const model: WhisperModelInfo = {
    path,
    name: modelNameFromPath(path),
    size_bytes: statSync(join(path, 'model.bin')).size,
    languages: detectLanguages(path),
    source: 'custom',
  }
  return { ok: true, model }
}

function examine(path: string): Stats | undefined {
  try {
    return statSync(path)
  } catch {
    return undefined
  }
}

const isFile = (path: string): boolean => examine(path)?.isFile() ?? false

function problemsOf(path: string): string[] {
  const folder = examine(path)
  if (!folder) return ['The folder does not exist. It may have been moved, renamed or deleted.']
  if (!folder.isDirectory()) {
    return ['This is a file, not a folder. Choose the folder that contains model.bin.']
  }
  const problems = [weightsProblem(path), configProblem(join(path, 'config.json'))]
  if (!isFile(join(path, 'tokenizer.json'))) {
    problems.push(
      'tokenizer.json is missing. Without it faster-whisper would try to fetch a tokenizer from the internet, which Kelpwick does not do.',
    )
  }
  if (!VOCABULARIES.some((name) => isFile(join(path, name)))) {
    problems.push('vocabulary.txt (or vocabulary.json) is missing.')
  }
  return problems.filter(Boolean)
}

function weightsProblem(path: string): string {
  const weights = join(path, 'model.bin')
  if (isFile(weights)) return statSync(weights).size > 0 ? '' : 'model.bin is empty.'
  const isCheckpoint = ['pytorch_model.bin', 'model.safetensors'].some((name) =>
    isFile(join(path, name)),
  )
  return isCheckpoint
    ? 'model.bin is missing. This looks like an original Whisper checkpoint rather than a faster-whisper (CTranslate2) conversion; convert it with ct2-transformers-converter or download a ready-made faster-whisper model.'
    : 'model.bin (the CTranslate2 weights) is missing.'
}

function configProblem(config: string): string {
  if (!isFile(config)) return 'config.json is missing.'
  try {
    JSON.parse(readFileSync(config, 'utf8'))
    return ''
  } catch {
    return 'config.json is not valid JSON.'
  }
}

/** A model from a hub's cache lies in ".../models--owner--name/snapshots/<revision>". */
function modelNameFromPath(path: string): string {
  const snapshots = dirname(path)
  const isSnapshot = /^[\da-f]{40}$/i.test(basename(path)) && basename(snapshots) === 'snapshots'
  const [models, _owner, ...name] = isSnapshot ? basename(dirname(snapshots)).split('--') : []
  return models === 'models' && name.length > 0 ? name.join('--') : basename(path)
}

function detectLanguages(path: string): WhisperModelInfo['languages'] {
  try {
    for (const name of VOCABULARIES) {
      if (!isFile(join(path, name))) continue
      const vocabulary = readFileSync(join(path, name), 'utf8')
      if (vocabulary.includes('<|de|>')) return 'multilingual'
      if (vocabulary.includes('<|en|>')) return 'en'
    }
  } catch {
    // A vocabulary that can't be read says nothing.
  }
  return 'unknown'
}
