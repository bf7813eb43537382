/*
 * Keeps the copies in `stored` in step with the changes that the page asks for. `layReply` gets
 * the name of an operation, its reply and its arguments, and finds the handler under that name in
 * `changes`. A handler lays the reply into the copies, marks copies as expired, or does both:
 * laying spares a large reading, expiring is for what the reply doesn't tell. After any handler
 * the next undo step is expired, failed readings are tried again and `changeCount` goes up.
 * Operations without a handler, such as those that only read, end before that.
 */
import type { Annotation } from '../../shared/coding/annotations'
import type { SupervisionMeeting } from '../../shared/records/supervision'
import type { HistoryStep } from '../../shared/study/projectHistory'
import type { TranscriptDocument } from '../../shared/transcript/transcriptDocument'
import type { Changes } from './Changes'
import { changeCount } from './changeCount'
import type { StoredCopies } from './StoredCopies'
import { forgetStatementTurns } from './statementTurns'
import { stored, withoutTimes } from './stored'

/**
 * Only `expire` is needed, so copies with different ids and values fit into one list.
 */
type Copies = Pick<StoredCopies<never, never>, 'expire'>

/**
 * The function that comes back takes no arguments and so can stand as a handler as it is. It names
 * no study either: `expire` isn't told which one changed.
 */
const readAgain =
  (...copies: readonly Copies[]) =>
  (): void => {
    for (const each of copies) each.expire()
  }

type Lists<Item> = StoredCopies<[projectId: string], Item[]>

/** The record takes the place of its earlier self; a new one comes last, as it is stored. */
function layIn<Item extends { id: string }>(list: Item[], record: Item): Item[] {
  // The -1 has to be caught, since `with(-1, …)` would replace the last record. With ids a, b, c,
  // a changed b takes place 1, and an unknown d is put after c.
  const index = list.findIndex(({ id }) => id === record.id)
  // Either way a new list comes out. `recordIn` keeps its index by list, so a list changed in
  // place would go on giving the earlier record.
  return index === -1 ? [...list, record] : list.with(index, record)
}

/**
 * The inner function takes the reply and then the study, the order in which `layReply` passes
 * them; further arguments are ignored.
 */
const lay =
  <Item extends { id: string }>(lists: Lists<Item>) =>
  (record: Item, projectId: string): void =>
    lists.change([projectId], (list) => layIn(list, record))

const takeOut =
  <Item extends { id: string }>(lists: Lists<Item>) =>
  (_reply: unknown, projectId: string, removed: string): void =>
    lists.change([projectId], (list) => list.filter(({ id }) => id !== removed))

const {
  project,
  projects,
  transcripts,
  interviewTexts,
  annotations,
  passageCounts,
  quotationPlaces,
} = stored
const { passageClocks, codes, themes, ipaThemes, diary, studioNotes, supervision } = stored
const { todos, notes, pseudonyms } = stored

const { arrangements } = stored

/** Statements that were kept in their turns become passages, and arrangements follow. */
const readLinksAgain = readAgain(
  annotations,
  passageCounts,
  quotationPlaces,
  passageClocks,
  ipaThemes,
  arrangements,
)

/** Shows passages in their new personal themes at once; lists of them take a while to read. */
const layLinks = (projectId: string, petOf: ReadonlyMap<string, string>): void =>
  annotations.change([projectId], (list) =>
    list.map((passage) => {
      // Only a missing entry leaves the passage alone, and it then stays the same object. Keys of
      // statements kept in turns, such as `segment:turn-2`, match no passage here; those arrive
      // with `readLinksAgain`.
      const pet = petOf.get(passage.id)
      return pet === undefined ? passage : { ...passage, pet }
    }),
  )

function layPassage(passage: Annotation, projectId: string): void {
  lay(annotations)(passage, projectId)
  // The reply holds one passage and no totals, so the counts have to be read.
  passageCounts.expire()
  // A theme that only extracts name is listed too.
  if (passage.pet || passage.get) ipaThemes.expire()
}

/** Extracts and diary entries know themes by name, and so does what is being written about them. */
function readNamedAgain(
  _theme: unknown,
  _projectId: string,
  _id: string,
  { name }: { name?: string },
): void {
  ipaThemes.expire()
  // A patch without a name leaves what others call the theme as it is, and the long list of
  // passages isn't read for it.
  if (name !== undefined) readAgain(annotations, diary, studioNotes)()
}

/** Coding can make the code, which the reply only names. */
function layCoded(passage: Annotation, projectId: string): void {
  layPassage(passage, projectId)
  const known = codes.get([projectId]).value ?? []
  // With codes a and b on the passage and only a known, the codes are read again. If they haven't
  // been read yet, any code counts as unknown; a passage without codes asks for nothing.
  if (!passage.code_ids.every((id) => known.some((code) => code.id === id))) codes.expire()
}

const layMeeting = (meeting: SupervisionMeeting, projectId: string): void =>
  supervision.change([projectId], ({ meetings, ...file }) => ({
    ...file,
    meetings: layIn(meetings, meeting),
  }))

function layTranscript(
  document: TranscriptDocument,
  projectId: string,
  transcriptId: string,
): void {
  // The same interview is kept twice, with and without the times of its words. Both have to change
  // together, or screens would show different words.
  transcripts.change([projectId, transcriptId], () => document)
  interviewTexts.change([projectId, transcriptId], () => withoutTimes(document))
  // Whether it counts as pseudonymised can have changed with its words.
  project.expire()
}

function readFilesAgain(step: HistoryStep | null): void {
  // The turns are kept by the interview's time of change, which an undo leaves as it was, so they
  // would pass for current. This happens even when there was no step to undo.
  forgetStatementTurns()
  for (const copies of Object.values(stored)) {
    // A copy is reached only through the `files` it names in `stored`. One that leaves out a file
    // it is read from would stay old after an undo.
    if (step && copies.isReadFrom(step.files)) copies.expire()
  }
}

/**
 * Not the same as having no handler: `layReply` still goes on to expire the next undo step and
 * count the change.
 */
const nothing = readAgain()
const readAllAgain = readAgain(...Object.values(stored))
const changeProject = readAgain(project, projects)

/**
 * What each change does to the copies: the record that it answers is laid into them, and only what else it
 * touches is read again.
 */
const changes: Changes = {
  project: {
    create: changeProject,
    restore: changeProject,
    duplicate: changeProject,
    remove: (_reply, projectId) =>
      projects.change([], (all) => all.filter(({ id }) => id !== projectId)),
    // The interviews carry it too.
    rename: readAgain(project, projects, transcripts, interviewTexts),
    setParticipantPseudonym: changeProject,
    setScene: changeProject,
    setCover: changeProject,
    setCoverLabel: changeProject,
    setDeadline: changeProject,
    setInterviewer: changeProject,
    setMethod: changeProject,
  },
  // Whoever asks the questions isn't an interview's participant.
  profile: { set: readAgain(project) },
  demo: { create: readAgain(projects), createExamples: readAgain(projects) },
  audio: { import: changeProject, remove: changeProject },
  transcription: { start: changeProject },
  diarization: { start: changeProject },
  transcript: {
    save({ movedExtracts, notes = {} }, projectId, transcriptId, document) {
      // The words are taken from the argument that was sent, since this reply brings only what
      // happened to passages.
      layTranscript(document, projectId, transcriptId)
      // One that a split has cut goes on as two.
      if (movedExtracts) readAgain(annotations, passageCounts)()
      // Keyed by passage id: a passage is laid in, and an empty value means that it is gone.
      for (const [id, note] of Object.entries(notes)) {
        if (note) layPassage(note, projectId)
        else takeOut(annotations)(undefined, projectId, id)
      }
    },
    renameSpeakers(document, projectId, transcriptId) {
      layTranscript(document, projectId, transcriptId)
      annotations.expire()
    },
    remove: readAllAgain,
    rename: readAgain(project, annotations),
    setColor: changeProject,
    setDetails: changeProject,
    setAvatar: changeProject,
    setApproved: changeProject,
    setDone: changeProject,
  },
  pseudonym: {
    add(entry, projectId) {
      lay(pseudonyms)(entry, projectId)
      project.expire()
    },
    update: readAgain(pseudonyms, project),
    remove: readAgain(pseudonyms, project),
    apply: readAgain(transcripts, interviewTexts, project),
  },
  annotations: {
    add(passage, projectId) {
      layPassage(passage, projectId)
      if (passage.in_quote_bank) quotationPlaces.expire()
    },
    update(passage, projectId, id, { in_quote_bank, quote, quote_start }) {
      layPassage(passage, projectId)
      // Compared with undefined, so that a `quote_start` of 0 counts as moved. A patch of only
      // `in_quote_bank: true` reads the places but not the clocks, `false` just takes one place
      // out, and `code_ids` alone touches neither.
      const isMoved = quote !== undefined || quote_start !== undefined
      if (isMoved) passageClocks.expire()
      // Finding the places again means reading every interview.
      if (isMoved || in_quote_bank) quotationPlaces.expire()
      else if (in_quote_bank === false) takeOut(quotationPlaces)(passage, projectId, id)
    },
    takeOutOfBank(passages, projectId) {
      for (const passage of passages) {
        layPassage(passage, projectId)
        takeOut(quotationPlaces)(passage, projectId, passage.id)
      }
    },
    remove({ left }, projectId, id) {
      // When something of the passage is left, it is laid in under its id and must not be taken
      // out below.
      if (left) return layPassage(left, projectId)
      takeOut(annotations)(left, projectId, id)
      passageCounts.expire()
    },
  },
  codebook: {
    add: lay(codes),
    update: lay(codes),
    split: readAgain(codes, annotations),
    merge: readAgain(codes, annotations, diary),
    remove: takeOut(codes),
  },
  themes: {
    add: lay(themes),
    update(theme, projectId, _id, { name }) {
      lay(themes)(theme, projectId)
      if (name !== undefined) readAgain(annotations, codes, diary)()
    },
    remove: takeOut(themes),
  },
  ipa: {
    addPet: readAgain(ipaThemes),
    updatePet: readNamedAgain,
    removePet: readAgain(ipaThemes, annotations),
    addGet: readAgain(ipaThemes),
    updateGet(theme, projectId, id, patch) {
      // Laid in first so that the change shows at once; the next call then has the whole list read
      // again.
      ipaThemes.change([projectId], (all) => ({ ...all, gets: layIn(all.gets, theme) }))
      readNamedAgain(theme, projectId, id, patch)
    },
    removeGet: readAgain(ipaThemes, annotations),
  },
  ipaWorkspace: {
    movePet: readAgain(ipaThemes),
    groupPets: readAgain(ipaThemes),
    createPet(pet, projectId, _transcriptId, _name, expected) {
      // Only the keys matter here: every statement named in `expected` gets the name of the new
      // theme.
      layLinks(projectId, new Map(Object.keys(expected).map((key) => [key, pet.name])))
      readLinksAgain()
    },
    makePet: readLinksAgain,
    moveStatements(moves, projectId) {
      layLinks(projectId, new Map(moves.map(({ key, to }) => [key, to])))
      readLinksAgain()
    },
    // The interview comes from the reply, because the arrangements are kept by study and
    // interview.
    save: (arrangement, projectId) =>
      arrangements.change([projectId, arrangement.transcript_id], (list) =>
        layIn(list, arrangement),
      ),
    remove: readAgain(arrangements),
  },
  // A method's workspace has one keeper, the controller that saves it. Reflections follow new names in it.
  analytic: { save: readAgain(diary), reviewUnit: nothing, code: layCoded },
  framework: { save: readAgain(diary), code: layCoded },
  reflexive: { save: readAgain(diary), code: layCoded },
  diary: { add: lay(diary), update: lay(diary), remove: takeOut(diary) },
  studioNotes: {
    set: (note, projectId, draftKey) => studioNotes.change([projectId, draftKey], () => note),
    migrate: readAgain(studioNotes),
    keep(entry, projectId, draftKey) {
      lay(diary)(entry, projectId)
      // The reply brings only the diary entry, so the emptied reflection is made here.
      const none = { transcript_id: draftKey, text: '', updated_at: '' }
      studioNotes.change([projectId, draftKey], () => none)
    },
  },
  supervision: {
    // Its place among the others, by its day, follows.
    add(meeting, projectId) {
      // A new meeting is laid in last: one of 2027-01-01 stands after one of 2027-02-01 until the
      // reading below puts it in its place.
      layMeeting(meeting, projectId)
      readAgain(supervision, diary)()
    },
    update(meeting, projectId) {
      layMeeting(meeting, projectId)
      readAgain(supervision, diary)()
    },
    remove(_reply, projectId, removed) {
      supervision.change([projectId], ({ meetings, ...file }) => ({
        ...file,
        meetings: meetings.filter(({ id }) => id !== removed),
      }))
      // Taking a meeting out leaves the others in order, so `supervision` itself needn't be read.
      diary.expire()
    },
    place: lay(diary),
    agree: layMeeting,
    tick: layMeeting,
    unagree: layMeeting,
  },
  studyContext: {
    set: (context, projectId) => stored.studyContext.change([projectId], () => context),
  },
  todos: {
    add: lay(todos),
    update: lay(todos),
    remove: takeOut(todos),
    prefs: { set: (prefs, projectId) => stored.todoPrefs.change([projectId], () => prefs) },
  },
  analysis: {
    write: readAgain(notes),
    create: readAgain(notes),
    remove: readAgain(notes),
    rename: readAgain(notes),
    addExtract: readAgain(notes),
  },
  history: { undo: readFilesAgain, redo: readFilesAgain },
}

type Change = (reply: unknown, ...args: readonly unknown[]) => void

/** What couldn't be read may have come back since. */
export function readFailedAgain(): void {
  for (const copies of Object.values(stored)) copies.retry()
}

/** Brings the copies up to date with a reply, so that whoever asked finds it there. */
export function layReply(operation: string, reply: unknown, args: readonly unknown[]): void {
  const at = (group: object | undefined, name: string) => group?.[name as keyof object]
  const change: Change | object | undefined = operation.split('.').reduce(at, changes)
  if (typeof change !== 'function') return
  ;(change as Change)(reply, ...args)
  stored.nextChanges.expire()
  readFailedAgain()
  // Counted last, when the copies have already been changed or expired, so that whoever follows
  // the count doesn't start from the earlier ones.
  changeCount.set({ changes: changeCount.get().changes + 1 })
}
