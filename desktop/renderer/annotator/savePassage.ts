import type { NewAnnotation } from '../../shared/coding/annotations'
import { NOTE_KIND_LABELS, SEGMENT_FIELD, type SegmentField } from '../../shared/coding/noteKinds'
import { MARK_ITEMS } from '../../shared/coding/passageMarks'
import { sameName } from '../../shared/plain/sameName'
import { whoSays } from '../../shared/speakers/whoSays'
import { findOrAddTheme } from '../coding/findOrAddTheme'
import { api } from '../frame/api'
import { sendToNote } from '../notes/noteSaves'
import { recordIn } from '../study/recordIn'
import { stored } from '../study/stored'
import type { AtOnceAction, PanelAction } from './AnnotatorTarget'
import type { Draft } from './Draft'
import { extractOf, hasStatement, type Passage, sameExtract, statementSpan } from './passage'

/** What the host is told of, once everything is stored. */
export interface Saved {
  confirmation: string
  isUndoable: boolean
  /** Notes that the interview's turn also holds itself. */
  lines: readonly (readonly [field: SegmentField, text: string])[]
}

interface Save extends Passage {
  draft: Draft
  alsoQuotation: boolean
  /** Notes of the notes folder that have the passage already. */
  sentTo: Set<string>
}

const saved = (confirmation: string, ...lines: Saved['lines']): Saved => ({
  confirmation,
  isUndoable: true,
  lines,
})

const addExtract = (passage: Passage, fields: Partial<NewAnnotation>) =>
  api.annotations.add(passage.source.projectId, { ...extractOf(passage), ...fields })

export async function saveAtOnce(passage: Passage, action: AtOnceAction): Promise<Saved> {
  const mark = MARK_ITEMS.find(({ id }) => id === action)
  await addExtract(passage, {
    in_quote_bank: mark?.isQuotation ?? true,
    flags: mark && { [mark.flag]: true },
  })
  return saved(mark?.confirmation ?? 'Saved as a quotation.')
}

/**
 * Each checks first, then writes. After a failure it can be called again: what it made by name it finds
 * again, and the extract, which it would make twice, comes last.
 */
export const savePanel: Record<PanelAction, (save: Save) => Promise<Saved>> = {
  async ipa_note(save) {
    const { kind, statement, name: theme, isQuotation, isRisk } = save.draft
    const note = required(save.draft.text, 'Write the note first.')
    const line = statement.trim()
    if (theme.trim() && !line && !hasStatement(save)) {
      throw new Error(
        'Add an experiential statement to link a personal theme: themes are built from statements.',
      )
    }
    const pet = theme.trim() && (await findOrAddPet(save, theme.trim()))
    await addExtract(save, {
      note_kind: kind,
      note_text: note,
      pet,
      in_quote_bank: isQuotation,
      flags: { identifying_risk: isRisk },
    })
    const withStatement = line ? ' with experiential statement' : ''
    const withTheme = pet ? ` · Personal theme “${pet}”` : ''
    return saved(
      `${NOTE_KIND_LABELS[kind]} added${withStatement}${withTheme}.`,
      [SEGMENT_FIELD[kind], note],
      ...(line ? [[SEGMENT_FIELD.experiential, line] as const] : []),
    )
  },

  async code(save) {
    const { projectId } = save.source
    const name = required(save.draft.name, 'Choose or name a code.')
    const code =
      findByName(await stored.codes.latest(projectId), name) ??
      (await api.codebook.add(projectId, { name }))
    await addCode(save, code.id)
    return saved(`Coded as “${code.name}”.`)
  },

  note: (save) => (save.draft.kind === 'experiential' ? saveStatement(save) : saveNote(save)),

  async theme(save) {
    const name = required(save.draft.name, 'Name the theme.')
    const theme = await findOrAddTheme(save.source.projectId, name)
    await addExtract(save, { theme, in_quote_bank: save.alsoQuotation })
    return saved(`Linked to theme “${theme}”.`)
  },

  async reflexive({ draft, source, target }) {
    const note = required(draft.text, 'Write the note first.')
    const turn = target.segment.line_number
    const { transcripts } = await stored.project.latest(source.projectId)
    const interview = recordIn(transcripts, source.transcriptId)
    await api.diary.add(source.projectId, {
      title: `Reflexive note: turn ${turn} · ${whoSays(target.segment, interview)}`,
      text: `${note}\n\n> Turn ${turn} · “${target.quote}”`,
      tags: [],
      transcript_id: source.transcriptId,
      links: [],
    })
    return saved('Reflexive note saved to the diary.')
  },

  async memo(save) {
    const memo = required(save.draft.text, 'Name the memo.')
    await addToNote(save, 'memos', memo)
    await addExtract(save, { memo })
    return { ...saved(`Passage sent to memo “${memo}”.`), isUndoable: false }
  },

  async pet(save) {
    const name = required(save.draft.name, 'Name the personal theme.')
    const statement = save.draft.statement.trim()
    if (!statement && !hasStatement(save)) {
      throw new Error('Write the experiential statement first: themes are built from statements.')
    }
    const pet = await findOrAddPet(save, name)
    await addToNote(save, 'ipa', `PET: ${pet}`)
    await addExtract(save, {
      pet,
      in_quote_bank: save.alsoQuotation,
      ...(statement && {
        ...statementSpan(save, 'section'),
        note_kind: 'experiential',
        note_text: statement,
      }),
    })
    const linked = statement ? 'Statement created and linked' : 'Linked'
    return saved(
      `${linked} as evidence for PET “${pet}”: the highlighted passage is saved with it.`,
      ...(statement ? [[SEGMENT_FIELD.experiential, statement] as const] : []),
    )
  },
}

/** The same words are one passage, with all their codes. */
async function addCode(save: Save, codeId: string): Promise<unknown> {
  const { source, alsoQuotation } = save
  const extracts = await stored.annotations.latest(source.projectId)
  const same = sameExtract({ ...save, extracts })
  if (!same) return addExtract(save, { code_ids: [codeId], in_quote_bank: alsoQuotation })
  const patch = {
    ...(!same.code_ids.includes(codeId) && { code_ids: [...same.code_ids, codeId] }),
    ...(alsoQuotation && !same.in_quote_bank && { in_quote_bank: true }),
  }
  if (Object.keys(patch).length > 0) await api.annotations.update(source.projectId, same.id, patch)
}

async function saveStatement(save: Save): Promise<Saved> {
  const statement = required(save.draft.text, 'Write the statement first.')
  const span = statementSpan(save, save.draft.scope)
  await addExtract(save, { ...span, note_kind: 'experiential', note_text: statement })
  const isWhole = span.quote_start === 0 && span.quote_end === save.target.segment.text.length
  return isWhole
    ? saved('Experiential statement added for the whole turn.', [
        SEGMENT_FIELD.experiential,
        statement,
      ])
    : saved('Experiential statement added for the highlighted phrase.')
}

async function saveNote(save: Save): Promise<Saved> {
  const { kind, text } = save.draft
  const note = required(text, 'Write the note first.')
  await addExtract(save, { note_kind: kind, note_text: note })
  return saved(`${NOTE_KIND_LABELS[kind]} added.`, [SEGMENT_FIELD[kind], note])
}

function required(text: string, sentence: string): string {
  const trimmed = text.trim()
  if (!trimmed) throw new Error(sentence)
  return trimmed
}

const findByName = <Named extends { name: string }>(things: readonly Named[], name: string) =>
  things.find((thing) => sameName(thing.name, name))

/** Answers the name as it is stored: extracts are linked to personal themes by it. */
async function findOrAddPet({ source }: Passage, name: string): Promise<string> {
  const { projectId, transcriptId, participant } = source
  const { pets } = await stored.ipaThemes.latest(projectId)
  const pet =
    findByName(pets, name) ??
    (await api.ipa.addPet(projectId, {
      name,
      transcript_id: transcriptId,
      participant_pseudonym: participant,
    }))
  return pet.name
}

async function addToNote(save: Save, folder: string, title: string): Promise<void> {
  const note = `${folder}/${title}`
  if (save.sentTo.has(note)) return
  const { line_number, timestamp, speaker, source } = extractOf(save)
  await sendToNote(save.source.projectId, {
    folder,
    note_title: title,
    line_number,
    timestamp,
    speaker,
    text: save.target.quote,
    source,
  })
  save.sentTo.add(note)
}
