import type { LegacyTheme, NewTheme, ThemePatch } from '../../shared/coding/codes'
import { type KindsOf, operation } from '../operation'
import type { OkReply } from '../replies'

const fields: KindsOf<ThemePatch> = {
  name: 'text',
  description: 'text',
  memo: 'text',
  color: 'text',
}

export const themes = {
  list: operation<[projectId: string], LegacyTheme[]>('project'),
  add: operation<[projectId: string, input: NewTheme], LegacyTheme>('project', {
    ...fields,
    // Anything but a text leaves the choice to the palette.
    color: 'any',
  }),
  update: operation<[projectId: string, themeId: string, patch: ThemePatch], LegacyTheme>(
    'project',
    'text',
    fields,
  ),
  remove: operation<[projectId: string, themeId: string], OkReply>('project', 'text'),
}
