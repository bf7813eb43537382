/*
 * Works as a process of its own that changes a study in an endless loop, until something outside
 * ends it. The folder has to be set before the database opens. Each round draws an undo, a redo or
 * a save, and a begin line without its done line names the step that was cut short.
 */
import { writeSync } from 'node:fs'
import { change } from '../main/store/change'
import { openDatabase } from '../main/store/database'
import { setDataFolder } from '../main/store/dataFolder'
import { redo, undo } from '../main/store/history'
import { getTranscriptMeta } from '../main/store/interviews'
import { saveTranscript, syncTranscriptMirrors } from '../main/store/transcriptDocuments'
import { makeDocument } from './makeTurn'

/** Changes two interviews of a study, undoes and redoes without end, saying what it begins and what is done. */
const [dataFolder = '', projectId = '', ...interviews] = process.argv.slice(2)
setDataFolder(dataFolder)
openDatabase()
const files = interviews.map((id) => getTranscriptMeta(id)?.json_path ?? '')
const say = (line: string) => writeSync(1, `${line}\n`)

for (let version = Date.now(); ; version++) {
  const choice = Math.random()
  // Of ten rounds about three undo, two redo and five save.
  if (choice < 0.3) step('undo', () => undo(projectId))
  else if (choice < 0.5) step('redo', () => redo(projectId))
  else step(`${version}`, () => save(`${version}`))
}

function step(name: string, take: () => void): void {
  say(`begin ${name}`)
  take()
  say(`done ${name}`)
}

function save(text: string): void {
  const document = makeDocument(...Array.from({ length: 200 }, () => ({ text })))
  change(projectId, text, files, () => {
    for (const id of interviews) saveTranscript(projectId, id, document)
  })
  // The mirrors follow once the change is through.
  for (const id of interviews) syncTranscriptMirrors(id, document)
}
