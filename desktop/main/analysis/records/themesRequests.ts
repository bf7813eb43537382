/*
 * Answers the requests about themes, wrapping those that write in change with a label and the
 * files they may touch. The list of files grows with the reach of the change: a theme's own file
 * for adding or editing, more where its name is used elsewhere.
 */
import type { themes } from '../../../bridge/catalogue/themes'
import {
  ANNOTATIONS_FILE,
  CODEBOOK_FILE,
  DIARY_FILE,
  THEMES_FILE,
} from '../../../shared/study/analysisFileNames'
import { type Handlers, OK } from '../../requests/handlers'
import { change } from '../../store/change'
import { quoteName } from '../../store/quoteName'
import type { ChangingStudy } from '../../store/writeRecords'
import { addTheme, listThemes, removeTheme, updateTheme } from '../coding/themes'

/** Extracts and codes know a theme by its name. */
const NAMING_FILES = [THEMES_FILE, ANNOTATIONS_FILE, CODEBOOK_FILE]

export const themesRequests: Handlers<typeof themes> = {
  list: (_request, projectId) => listThemes(projectId),
  add: (_request, projectId, input) =>
    change(projectId, `Add theme${quoteName(input.name)}`, [THEMES_FILE], (study) =>
      addTheme(study, input),
    ),
  update(_request, projectId, themeId, patch) {
    const update = (study: ChangingStudy) => updateTheme(study, themeId, patch)
    // A patch with a name counts as a rename even if it alters other fields too. A missing or
    // empty name takes the narrower path.
    return patch.name
      ? change(projectId, 'Rename theme', [...NAMING_FILES, DIARY_FILE], update)
      : change(projectId, 'Edit theme', [THEMES_FILE], update)
  },
  remove(_request, projectId, themeId) {
    change(projectId, 'Delete theme', NAMING_FILES, (study) => removeTheme(study, themeId))
    return OK
  },
}
