/*
 * Checks the sentence that errorWords gives for the raw text of a failure. Each row of the table
 * becomes a test named after its rule, and all share the data folder that is set before they run.
 */
import { expect, test } from 'vitest'
import { errorWords, hideDataFolder } from './errorWords'

const tryAgain = 'Something went wrong. Please try again.'

/**
 * Some rows depend on the order of steps in wordsOf. EEXIST from mkdir is matched before the table
 * of codes, which is why exports is named, while ENOTDIR gets the general sentence. The name
 * codebook.json is taken out before the data folder is hidden, as that would swallow it along with
 * the path. In the list, only the part behind “- Tides: ” is looked up, so EIO is found at its
 * start.
 */
const cases: [rule: string, text: string, shown: string][] = [
  [
    'leaves the handler’s own sentence',
    "Error invoking remote method 'kw:project:get': Error: Project not found.",
    'Project not found.',
  ],
  ['never shows nothing', "Error invoking remote method 'kw:a:b': Error: ", tryAgain],
  [
    'words a file-system code',
    "ENOENT: no such file or directory, open '/home/anna/x'",
    'A file Kelpwick needs could not be found on this Mac.',
  ],
  [
    'words a full disk alike when the database meets it',
    'database or disk is full',
    'This Mac has run out of space. Free some space, then try again.',
  ],
  [
    'words each of several failures',
    'Some were kept.\n- Tides: EIO: i/o error, write\n- Rocks: Project not found.',
    'Some were kept.\n- Tides: The disk could not be read or written. Check that it is connected and works, then try again.\n- Rocks: Project not found.',
  ],
  [
    'keeps the words of an unknown code, without the path',
    "ELOOP: too many symbolic links, open '/Users/anna/notes'",
    'ELOOP: too many symbolic links, open a file on this Mac',
  ],
  [
    'names the file that stands where a folder belongs',
    "EEXIST: file already exists, mkdir '/home/anna/projects/1/exports'",
    'Something else named “exports” is where Kelpwick needs a folder. Move it elsewhere, then try again.',
  ],
  [
    'says so too when the file stands further up',
    "ENOTDIR: not a directory, mkdir '/home/anna/projects/1/exports/vault'",
    'A file is in the place of a folder that Kelpwick needs, or a folder in the place of a file. Move it elsewhere, then try again.',
  ],
  [
    'names the damaged file that is to be mended, without its folders',
    'Could not read /home/anna/Kelpwick Lantern (old)/projects/1/analysis/codebook.json: the file exists but is not valid JSON. Fix or move it.',
    'Could not read “codebook.json” in this project’s folder: the file exists but is not valid JSON. Fix or move it.',
  ],
  [
    'says that a file is held elsewhere',
    "EBUSY: resource busy or locked, rename '/home/anna/x.tmp' -> '/home/anna/x'",
    'Another program is using a file Kelpwick needs. Close it there, then try again.',
  ],
  [
    'hides every path up to its first blank',
    'Copied /tmp/a.wav  to "/Volumes/USB stick/a.wav"',
    'Copied a file on this Mac to a file on this Mac stick/a.wav"',
  ],
  [
    'hides the data folder whole, blanks included',
    "Can't read '/home/anna/Kelpwick Lantern (old)/projects/1/exports/Interview 01.docx'.",
    "Can't read a file on this Mac.",
  ],
  [
    'hides the data folder without quotes too',
    'Look in /home/anna/Kelpwick Lantern (old)/kelpwick.db for it.',
    'Look in a file on this Mac for it.',
  ],
]

// Paths in /home are hidden by this alone, as the general pattern does not list that folder. The
// blank and the brackets in the name must be matched as they stand, not read as part of a pattern.
hideDataFolder('/home/anna/Kelpwick Lantern (old)')
for (const [rule, text, shown] of cases) {
  test(rule, () => expect(errorWords(text)).toBe(shown))
}
