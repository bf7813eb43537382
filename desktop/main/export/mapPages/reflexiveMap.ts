/*
 * Turns the codes and themes that aren't archived into cards and groups. Passages are first sorted
 * under their codes; the few that fit on the backs are then read from their interviews, and the
 * cards are put together from both. Reading is asynchronous and pauses after each passage, which
 * is why the whole map is a promise. Relations between the themes end up among the labels.
 */
import { setImmediate } from 'node:timers/promises'
import type { Annotation } from '../../../shared/coding/annotations'
import type { MapCard, MapTheme } from '../../../shared/paper/paper'
import { addTo } from '../../../shared/plain/addTo'
import { byId } from '../../../shared/plain/byId'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import { personSaying } from '../../../shared/speakers/whoSays'
import { listAnnotations } from '../../analysis/coding/annotations'
import { listCodes } from '../../analysis/coding/codes'
import { annotationExporter, type TextFilter } from '../../analysis/coding/exportAnnotations'
import { lostWords } from '../../analysis/coding/lostWords'
import { byInterview, latestSourceReader } from '../../analysis/coding/sourceEvidence'
import { readReflexive } from '../../analysis/reflexive/reflexiveWorkspace'
import { listTranscripts } from '../../store/interviews'
import { interviewCheck } from '../interviewCheck'
import { shownStudy } from '../interviewLabel'
import { saidByInExport } from '../nameCheck'
import { LOOSE_LABEL, type MapContent, nodeLabels, placeLine } from './mapContent'

/** As many of a code's passages as its card has on its back. */
const MOST_PASSAGES = 2

/** The codes and the themes of a reflexive analysis that are in use. */
export async function reflexiveMap(projectId: string, filter: TextFilter): Promise<MapContent> {
  const { themes: all, archivedCodeIds = [] } = readReflexive(projectId)
  const codes = listCodes(projectId).filter(({ id }) => !archivedCodeIds.includes(id))
  const coded = passagesByCode(projectId)
  // Used both to choose what is read and to fill the cards, so the two can't differ. A code
  // without passages gives an empty list.
  const onBack = (codeId: string) => coded.get(codeId)?.slice(0, MOST_PASSAGES) ?? []
  const passages = await readPassages(
    projectId,
    codes.flatMap(({ id }) => onBack(id)),
    filter,
  )
  const items = codes.map(({ id, name, color }): MapCard => {
    const words = onBack(id).flatMap((annotation) => passages.get(annotation.id) ?? [])
    // Counts all the passages, not just those shown: a code with five has two on its back and a
    // count of 5. A code with none gets no back.
    const count = coded.get(id)?.length ?? 0
    const back = count > 0 ? { words, count } : undefined
    return { id, node: `code:${id}`, text: filter(name), colour: color, back }
  })
  const shown = all.filter((theme) => !theme.archived)
  // Holds only what is in use. A theme whose parent is archived is therefore drawn as a theme, not
  // a subtheme, and archived codes drop out of the items.
  const known = { codes: byId(codes), themes: byId(shown) }
  // A theme with a blank name also gets a claim, made from its concept.
  const themes = shown.map(
    ({ id, name, concept, parentId = '', codeIds }): MapTheme => ({
      id,
      node: id,
      name: filter(name),
      ...(!name.trim() && { claim: filter(themeName({ name: concept })) }),
      kind: known.themes.has(parentId) ? 'subtheme' : 'theme',
      parentId,
      items: codeIds.filter((codeId) => known.codes.has(codeId)),
    }),
  )
  return {
    title: 'Themes',
    itemWord: ['code', 'codes'],
    themeWord: ['theme', 'themes'],
    items,
    themes,
    labels: { ...nodeLabels(items, themes), ...relationLabels(shown, filter), ...LOOSE_LABEL },
  }
}

/** Interview by interview, the newest first, and in each by line. */
function passagesByCode(projectId: string): ReadonlyMap<string, Annotation[]> {
  // The position in the list serves as the sort key. With three interviews the places are 0, 1 and
  // 2, and a passage from an interview not listed gets 3, which puts it last.
  const places = new Map(listTranscripts(projectId).map(({ id }, place) => [id, place]))
  const placeOf = ({ transcript_id }: Annotation) => places.get(transcript_id) ?? places.size
  const passages = listAnnotations(projectId)
    .filter(({ quote }) => quote.trim())
    .sort((a, b) => placeOf(a) - placeOf(b) || a.line_number - b.line_number)
  const coded = new Map<string, Annotation[]>()
  for (const passage of passages) {
    // The set keeps a passage that lists the same code twice from being counted twice.
    for (const codeId of new Set(passage.code_ids)) addTo(coded, codeId, passage)
  }
  return coded
}

/** The words and the place of each, by its id. What can't be found any more keeps the words it had. */
async function readPassages(projectId: string, passages: Annotation[], filter: TextFilter) {
  const readSource = latestSourceReader(projectId)
  const exportOne = annotationExporter(projectId, filter, readSource)
  const study = shownStudy(projectId, filter.pseudonymises)
  const interviews = byId(study.transcripts)
  const saidBy = saidByInExport(projectId, filter.pseudonymises)
  const check = interviewCheck(projectId, filter.pseudonymises)

  // Gives undefined where the interview can't be read, so that one unreadable interview doesn't
  // cost the whole map.
  function readIfPossible(transcriptId: string) {
    try {
      return readSource(transcriptId).document
    } catch {
      return undefined
    }
  }
  function readOne(annotation: Annotation) {
    try {
      const { quote, line_number, timestamp, ...said } = exportOne(annotation)
      return { text: quote.trim(), source: placeLine(personSaying(said), line_number, timestamp) }
    } catch {
      // The export that would have told the speaker has failed, so the name is worked out from the
      // annotation itself and filtered here. The line is the stored one, without a timestamp.
      const who = filter(personSaying(saidBy(annotation, interviews.get(annotation.transcript_id))))
      const source = placeLine(who, annotation.line_number)
      const turns = readIfPossible(annotation.transcript_id)?.segments ?? []
      return { text: lostWords(annotation.quote, turns, filter), source }
    }
  }

  const read = new Map<string, { text: string; source: string }>()
  // A passage under two codes is on two lists as the same object, and the set has it read once.
  for (const annotation of byInterview([...new Set(passages)])) {
    const document = readIfPossible(annotation.transcript_id)
    // Stands outside the `try` of `readOne` on purpose: an error from the check stops the map,
    // where inside it would pass for a passage that can't be found.
    if (document) check(annotation.transcript_id, document)
    read.set(annotation.id, readOne(annotation))
    // Lets the event loop run between passages, so that a long map doesn't hold up the main
    // process.
    await setImmediate()
  }
  return read
}

/**
 * Keys have the form `rel:a>b`, from the theme that holds the relation to its target. If a theme
 * has two relations to the same target, the later label wins.
 */
const relationLabels = (
  themes: readonly ReflexiveTheme[],
  filter: TextFilter,
): Record<string, string> =>
  Object.fromEntries(
    themes.flatMap(({ id, relations = [] }) =>
      relations.map(({ targetId, label }) => [`rel:${id}>${targetId}`, filter(label)]),
    ),
  )
