import { ARRANGEMENTS_FILE } from '../../../shared/study/analysisFileNames'
import { readProjectFile } from '../../store/projectFiles'

/** Whether an arrangement holds the statement of a turn that has no record: it is known there by its turn alone. */
export const isArranged = (projectId: string, turnId: string): boolean =>
  readProjectFile(projectId, ARRANGEMENTS_FILE)?.includes(`"segment:${turnId}"`) ?? false
