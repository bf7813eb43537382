import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { closeDatabase, openDatabase } from '../../desktop/main/store/database'
import { projectDir, setDataFolder } from '../../desktop/main/store/dataFolder'
import { type MethodType, VALID_METHOD_TYPES } from '../../desktop/shared/study/methodTypes'
import { makeWholeStudy } from '../../desktop/testing/wholeStudy'

/** What `general` has in common with every other method isn't repeated, and these are stored as `ipa` is. */
const WITHOUT_OWN_FILES: readonly MethodType[] = ['custom', 'other']

/** Writes a small study of each method into the folder, as this version stores it: its files by their names. */
export function keepStudies(folder: string): void {
  mkdirSync(folder, { recursive: true })
  const common = filesOf('general')
  for (const method of VALID_METHOD_TYPES.filter((one) => !WITHOUT_OWN_FILES.includes(one))) {
    const own = filesOf(method).filter(([name]) => common.every(([other]) => other !== name))
    const files = Object.fromEntries(method === 'general' ? common : own)
    writeFileSync(join(folder, `${method}.json`), sameEachTime(JSON.stringify(files)))
  }
}

function filesOf(method: MethodType): [name: string, content: unknown][] {
  const dataFolder = mkdtempSync(join(tmpdir(), 'kelpwick-study-'))
  setDataFolder(dataFolder)
  openDatabase()
  try {
    const folder = projectDir(makeWholeStudy(method))
    return ['analysis', 'transcripts']
      .flatMap((part) => readdirSync(join(folder, part)).map((name) => `${part}/${name}`))
      .filter((name) => name.endsWith('.json'))
      .map((name) => [name, JSON.parse(readFileSync(join(folder, name), 'utf8'))])
  } finally {
    closeDatabase()
    rmSync(dataFolder, { recursive: true })
  }
}

const sameEachTime = (text: string): string =>
  text
    .replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, 'id')
    .replace(/\d{4}-\d\d-\d\dT[\d:.]+Z/g, '2026-01-01T00:00:00.000Z')
