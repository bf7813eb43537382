import type { StudyContext, StudyContextPatch } from '../../shared/records/studyContext'
import { operation } from '../operation'

export const studyContext = {
  get: operation<[projectId: string], StudyContext>('project'),
  set: operation<[projectId: string, patch: StudyContextPatch], StudyContext>('project', 'record'),
}
