import type { themes } from '../../../bridge/catalogue/themes'
import { type Handlers, OK } from '../../requests/handlers'
import { ANNOTATIONS_FILE, CODEBOOK_FILE, THEMES_FILE } from '../../store/analysisFolder'
import { writeTogether } from '../../store/changeTogether'
import { recordChange } from '../../store/history'
import { quoteName } from '../../store/quoteName'
import { addTheme, listThemes, removeTheme, updateTheme } from '../coding/themes'

/** Extracts and codes know a theme by its name. */
const NAMING_FILES = [THEMES_FILE, ANNOTATIONS_FILE, CODEBOOK_FILE]

export const themesRequests: Handlers<typeof themes> = {
  list: (_request, projectId) => listThemes(projectId),
  add(_request, projectId, input) {
    recordChange(projectId, `Add theme${quoteName(input.name)}`, [THEMES_FILE])
    return addTheme(projectId, input)
  },
  update(_request, projectId, themeId, patch) {
    recordChange(projectId, patch.name ? 'Rename theme' : 'Edit theme', NAMING_FILES)
    return writeTogether(projectId, NAMING_FILES, () => updateTheme(projectId, themeId, patch))
  },
  remove(_request, projectId, themeId) {
    recordChange(projectId, 'Delete theme', NAMING_FILES)
    removeTheme(projectId, themeId)
    return OK
  },
}
