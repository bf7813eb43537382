import type { LegacyTheme, NewTheme, ThemePatch } from '../../shared/coding/codes'
import { operation } from '../operation'
import type { OkReply } from '../replies'

export const themes = {
  list: operation<[projectId: string], LegacyTheme[]>('project'),
  add: operation<[projectId: string, input: NewTheme], LegacyTheme>('project', 'record'),
  update: operation<[projectId: string, themeId: string, patch: ThemePatch], LegacyTheme>(
    'project',
    'text',
    'record',
  ),
  remove: operation<[projectId: string, themeId: string], OkReply>('project', 'text'),
}
