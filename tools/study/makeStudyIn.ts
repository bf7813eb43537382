/*
 * Points the store at the given folder, makes the study in its database and closes that database
 * again, even when making the study fails.
 */
import { resolve } from 'node:path'
import { closeDatabase, openDatabase } from '../../desktop/main/store/database'
import { setDataFolder } from '../../desktop/main/store/dataFolder'
import { type MadeStudy, makeStudy, type StudySize } from './makeStudy'

/** For a data folder that no application has open. */
export function makeStudyIn(dataFolder: string, size?: StudySize): MadeStudy {
  closeDatabase()
  setDataFolder(resolve(dataFolder))
  openDatabase()
  try {
    return makeStudy(size)
  } finally {
    closeDatabase()
  }
}
