/*
 * Shows, beside the account being written, the passages of a theme that can be quoted and the
 * reasons and diary notes about it. The outer component passes on only the parts of the theme that
 * typing leaves alone, so the memoised inner one can skip drawing while words are written. Where
 * the writer is comes separately as shared state, which each card reads for itself. Quoting goes
 * through quoteInAccount; the change returns as new evidence ids, which decide what still counts
 * as unquoted.
 */
import { memo, type ReactNode, useMemo, useState } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import { joinIds } from '../../../shared/coding/codeCategories'
import type { DiaryEntry } from '../../../shared/records/diary'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { reflexiveDecisionPhrase } from '../../../shared/reflexive/themeDecisions'
import fields from '../../frame/controls/fields.module.css'
import { firstClick } from '../../frame/firstClick'
import { type SharedState, usePart } from '../../frame/SharedState'
import { useKeptEqual } from '../../frame/useKeptEqual'
import { useRowsInReach } from '../../frame/useRowsInReach'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { languageOf } from '../../study/languageOf'
import { useAnnotations, useDiary } from '../../study/useStored'
import { usePassageServices } from '../passages/PassageServices'
import { PlayPassage } from '../passages/PlayPassage'
import { Speaker } from '../passages/Speaker'
import { themePassages } from '../themePassages'
import { useThemeDesk } from '../themes/ThemeDesk'
import styles from './BesideDraft.module.css'
import { quoteInAccount } from './quotationActions'
import type { WritingPlace } from './WritingPlace'

interface BesideDraftProps {
  theme: ReflexiveTheme
  place: SharedState<WritingPlace>
}

/** What belongs to a theme and isn't in its account yet, at hand while one writes. */
export function BesideDraft({ theme, place }: BesideDraftProps) {
  // The object built from these is new at each render. useKeptEqual has to give back the earlier
  // one while the parts are equal, or the memo on Material would never skip a render.
  const { id, name, codeIds, evidenceIds, linkedEvidenceIds, decisions } = theme
  // None of it changes with the words that are written.
  const material = useKeptEqual({ id, name, codeIds, evidenceIds, linkedEvidenceIds, decisions })
  return <Material material={material} place={place} />
}

/**
 * The component below has the same name. TypeScript keeps types and values apart, so `Material`
 * means this in a type and the component in JSX.
 */
type Material = Pick<
  ReflexiveTheme,
  'id' | 'name' | 'codeIds' | 'evidenceIds' | 'linkedEvidenceIds' | 'decisions'
>

interface MaterialProps extends Pick<BesideDraftProps, 'place'> {
  material: Material
}

const Material = memo(function Material({ material, place }: MaterialProps) {
  const { projectId } = useThemeDesk().road
  // What is taken out of the account can be quoted again, also if only that led to it.
  const [before] = useState(material.evidenceIds)
  // `before` keeps the ids of the first render, as useState ignores later values. If e1 and e2
  // were quoted then, and e1 was since taken out and e3 added, all three are still looked up, so
  // e1 can be quoted again.
  const evidenceIds = useMemo(
    () => joinIds(before, material.evidenceIds),
    [before, material.evidenceIds],
  )
  const passages = themePassages(
    { ...material, evidenceIds },
    useAnnotations(projectId).value ?? [],
  )
  const steady = useSteadyFocus<HTMLElement>()
  // Tests the theme's present ids, not the widened ones above; otherwise a passage taken out of
  // the account would still be marked as quoted.
  const isQuoted = ({ id }: Annotation) => material.evidenceIds.includes(id)
  const complicating = passages.filter(({ flags }) => flags.negative_case)
  // An ordinary passage leaves the list once it is quoted. One that complicates the theme stays in
  // its own part and is marked as quoted there, so the two lists never share a passage.
  const others = passages.filter((extract) => !extract.flags.negative_case && !isQuoted(extract))
  const cards = { themeId: material.id, place, isQuoted }
  return (
    <aside aria-label="Beside the draft" className={styles.beside} {...steady}>
      <Part title="Its passages">
        <Passages {...cards} passages={others} />
        {others.length === 0 && (
          <p className={fields.hint}>
            {complicating.every(isQuoted)
              ? 'Every passage of this theme is quoted.'
              : 'The others wait below, with what complicates it.'}
          </p>
        )}
      </Part>
      {complicating.length > 0 && (
        <Part title="What complicates it">
          <p className={fields.hint}>Marked in Review. Does the account answer them?</p>
          <Passages {...cards} passages={complicating} />
        </Part>
      )}
      <Part title="Your reasons and notes">
        <Reasons {...material} />
      </Part>
    </aside>
  )
})

const Part = ({ title, children }: { title: string; children: ReactNode }) => (
  <section aria-label={title} className={styles.part}>
    <h3>{title}</h3>
    {children}
  </section>
)

interface PassagesProps extends Pick<BesideDraftProps, 'place'> {
  themeId: string
  passages: readonly Annotation[]
  isQuoted: (extract: Annotation) => boolean
}

/**
 * `card` carries the theme id and the place through to each card. The test for being quoted ends
 * here: a card gets only its result.
 */
function Passages({ passages, isQuoted, ...card }: PassagesProps) {
  const { rows, end } = useRowsInReach(passages)
  return (
    <>
      {rows.map((extract) => (
        <PassageCard key={extract.id} extract={extract} isQuoted={isQuoted(extract)} {...card} />
      ))}
      {end}
    </>
  )
}

interface PassageCardProps extends Pick<BesideDraftProps, 'place'> {
  themeId: string
  extract: Annotation
  isQuoted: boolean
}

function PassageCard({ themeId, extract, isQuoted, place }: PassageCardProps) {
  const desk = useThemeDesk()
  const { openSource } = usePassageServices()
  // Only whether a slot is set matters for the label. The place itself is read at the click, so
  // the quotation goes by where the writer is then, not by where they were when the card was
  // drawn.
  const isWriting = usePart(place, ({ slot }) => slot !== undefined)
  return (
    <article
      data-beside-draft=""
      data-complicates={extract.flags.negative_case || undefined}
      className={styles.card}
    >
      <Speaker extract={extract} />
      <blockquote lang={languageOf(extract)} className={styles.quote}>
        “{extract.quote.trim()}”
      </blockquote>
      <div className={styles.tools}>
        {isQuoted ? (
          <span className={fields.hint}>Quoted</span>
        ) : (
          <button
            type="button"
            onClick={firstClick(
              ({ currentTarget }) =>
                void quoteInAccount(
                  desk,
                  themeId,
                  extract.id,
                  place.get(),
                  currentTarget.closest('article'),
                ),
            )}
          >
            {isWriting ? 'Quote here' : 'Quote at the end'}
          </button>
        )}
        <PlayPassage extract={extract} />
        <button type="button" onClick={() => void openSource(extract, { autoPlay: false })}>
          Read in context
        </button>
      </div>
    </article>
  )
}

/** As many diary entries about the theme as are shown, the first ones written. */
const ENTRIES = 6

/**
 * Puts the reasons noted on the theme first, latest on top, and then diary entries about it.
 * Reasons appear in full, diary texts only with their opening. An answer about a move is found
 * among the entries, as it is never stored on the theme.
 */
function Reasons({ name, decisions = [] }: Material) {
  const { projectId } = useThemeDesk().road
  const diary = useDiary(projectId).value ?? []
  // A reason was written into the diary too.
  const reasons = new Set(decisions.map(({ text }) => text.trim()))
  // Copies of reasons are dropped before the cut, so they take up none of the six places. Both
  // sides are trimmed, so blanks around a text don't hide a match.
  const entries = diary
    .filter((entry) => isAbout(entry, name) && !reasons.has(entry.text.trim()))
    .slice(0, ENTRIES)
  return (
    <>
      {decisions.toReversed().map((decision) => (
        <Remark
          key={decision.id}
          title={reflexiveDecisionPhrase(decision)}
          at={decision.at}
          text={decision.text}
        />
      ))}
      {entries.map(({ id, title, created_at, text }) => (
        <Remark key={id} title={title} at={created_at} text={opening(text)} />
      ))}
      {decisions.length + entries.length === 0 && (
        <p className={fields.hint}>No reasons or diary notes about this theme yet.</p>
      )}
      <p className={fields.hint}>
        These stay in the study. The export leaves them out, except the decisions when you add them
        as an appendix.
      </p>
    </>
  )
}

function isAbout({ links, title }: DiaryEntry, theme: string): boolean {
  // A link has to carry the exact name. Failing that, the name may stand anywhere in the title,
  // with case counting: “Trust” is found in “Losing Trust” but not in “On trust”. A blank name is
  // ruled out first, because every title includes the empty string.
  if (links.some(({ kind, ref }) => kind === 'theme' && ref === theme)) return true
  return theme.trim() !== '' && title.includes(theme.trim())
}

/**
 * A text of 220 characters stays whole. A longer one is cut to 220, and then a blank with at most
 * 30 characters after it goes too. With the last blank at index 210, nine characters follow and
 * 210 remain before the ellipsis; with it at index 150, 69 follow, so all 220 stay.
 */
const LONGEST = 220

/** Ends where a word does, unless the last blank is far back, as it can be in Japanese. */
const opening = (text: string): string =>
  text.length > LONGEST ? `${text.slice(0, LONGEST).replace(/\s+\S{0,30}$/, '')}…` : text

interface RemarkProps {
  title: string
  at: string
  text: string
}

const Remark = ({ title, at, text }: RemarkProps) => (
  <p className={styles.remark}>
    <strong>{title}</strong> · {dayOf(at)}
    <br />
    {text}
  </p>
)

function dayOf(iso: string): string {
  const day = new Date(iso)
  // toLocaleDateString doesn't throw for an unreadable date but returns “Invalid Date”, which
  // would be shown beside the title.
  return Number.isNaN(day.getTime())
    ? ''
    : day.toLocaleDateString(undefined, { day: 'numeric', month: 'long' })
}
