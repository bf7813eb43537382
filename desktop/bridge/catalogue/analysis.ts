import type { DataFileOptions } from '../../shared/export/exportStyle'
import type { NoteExtract, NotesIndex } from '../../shared/notes/notes'
import { operation } from '../operation'
import type { OkReply, OutputPathReply } from '../replies'

export interface NotePathReply {
  rel_path: string
}

/** The folder of Markdown notes. Their paths start in the analysis folder. */
export const analysis = {
  ensure: operation<[projectId: string], NotesIndex>('project'),
  index: operation<[projectId: string], NotesIndex>('project'),
  read: operation<[projectId: string, relPath: string], { content: string }>('project', 'text'),
  write: operation<[projectId: string, relPath: string, content: string], OkReply>(
    'project',
    'text',
    'any',
  ),
  create: operation<[projectId: string, folder: string, title: string], NotePathReply>(
    'project',
    'text',
    'text',
  ),
  remove: operation<[projectId: string, relPath: string], OkReply>('project', 'text'),
  rename: operation<[projectId: string, relPath: string, title: unknown], NotePathReply>(
    'project',
    'text',
    'any',
  ),
  addExtract: operation<[projectId: string, payload: NoteExtract], NotePathReply>('project', {
    folder: 'text',
    note_title: 'text',
    text: 'text',
    line_number: 'number',
    timestamp: 'text',
    speaker: 'text',
    source: 'text',
  }),
  exportVault: operation<[projectId: string, options?: DataFileOptions], OutputPathReply | null>(
    'project',
    'optionalRecord',
  ),
}
