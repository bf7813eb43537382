import { useEffect, useRef } from 'react'
import { paragraphsOf, reflexiveAccountBlocks } from '../../../shared/export/accountBlocks'
import type { ReflexiveTheme } from '../../../shared/reflexive/reflexiveState'
import { themeName } from '../../../shared/reflexive/themes'
import type { ProjectDetail } from '../../../shared/study/projectRecords'
import { useExportAnonymised } from '../../export/exportPreferences'
import fields from '../../frame/controls/fields.module.css'
import { TopControl } from '../../frame/controls/TopControl'
import text from '../../frame/controls/text.module.css'
import { prefersReducedMotion } from '../../frame/motion/prefersReducedMotion'
import { type NamesShown, useNamesShown } from '../../pseudonyms/useNamesShown'
import { useDraft } from '../../studio/useWorkspace'
import { languageOf } from '../../study/languageOf'
import { useAnnotation, useStudyContext } from '../../study/useStored'
import { referenceOf, usePassageServices } from '../passages/PassageServices'
import { type AccountView, useThemeDesk } from '../themes/ThemeDesk'
import page from './Manuscript.module.css'
import styles from './WholeAccount.module.css'

interface WholeAccountProps {
  project: ProjectDetail
  findings: readonly ReflexiveTheme[]
  /** The theme that is read; none for the beginning. */
  currentId: string | undefined
  view: AccountView
}

const sectionId = (themeId: string) => `whole-${themeId}`

/** The findings as their readers will meet them. */
export function WholeAccount({ project, findings, currentId, view }: WholeAccountProps) {
  const { controller } = useThemeDesk().road
  const introduction = useDraft(controller, (draft) => draft.introduction)
  const question = useStudyContext(project.id).value?.research_question.trim()
  const [hasPseudonyms] = useExportAnonymised(project.id)
  const names = useNamesShown(project, view === 'export' && hasPseudonyms)
  const say = names?.text ?? asWritten
  const scroller = useRef<HTMLElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: what comes beside the account moves its lines.
  useEffect(() => {
    const section = currentId && document.getElementById(sectionId(currentId))
    scroller.current?.scrollTo({
      top: section ? section.offsetTop : 0,
      behavior: prefersReducedMotion() ? 'instant' : 'smooth',
    })
  }, [currentId, view])

  return (
    <section ref={scroller} aria-label="Whole account" className={page.page}>
      <div className={`${page.sheet} ${styles.account}`}>
        {question && (
          <header className={styles.question}>
            <p className={text.small}>Research question</p>
            <p>{say(question)}</p>
          </header>
        )}
        {findings.length > 0 && (
          <ol aria-label="The themes in order" className={styles.themes}>
            {findings.map((theme) => (
              <li key={theme.id}>
                {say(themeName(theme))}
                {theme.concept.trim() && <em>{say(theme.concept)}</em>}
              </li>
            ))}
          </ol>
        )}
        <h2>{say(project.study_title || project.title)}</h2>
        <Paragraphs text={say(introduction)} />
        {findings.map((theme) => (
          <ThemeSection key={theme.id} theme={theme} names={names} />
        ))}
        {findings.length === 0 && (
          <p className={fields.hint}>
            Include a theme in findings in Review themes to begin the account.
          </p>
        )}
      </div>
      <TopControl />
    </section>
  )
}

interface Named {
  /** For an account with pseudonyms. */
  names: NamesShown | undefined
}

const asWritten = (text: string) => text

function ThemeSection({ theme, names }: Named & { theme: ReflexiveTheme }) {
  const { id, parentId, concept, summary = '', literature = '', commentary } = theme
  const parent = useThemeDesk().theme(parentId ?? '')
  const say = names?.text ?? asWritten
  return (
    <section id={sectionId(id)} className={styles.section}>
      {parent && <p className={text.small}>Part of {say(themeName(parent))}</p>}
      <h3>{say(themeName(theme))}</h3>
      {concept.trim() && <p className={page.concept}>{say(concept)}</p>}
      <Paragraphs text={say(summary)} />
      {reflexiveAccountBlocks(theme).map((block, index) =>
        block.quotationId === undefined ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs are told apart by their place alone.
          <p key={index}>{say(block.text)}</p>
        ) : (
          <Quotation
            key={block.quotationId}
            extractId={block.quotationId}
            commentary={say(commentary?.[block.quotationId]?.trim() ?? '')}
            names={names}
          />
        ),
      )}
      {literature.trim() && (
        <>
          <h4>Literature connections</h4>
          <Paragraphs text={say(literature)} />
        </>
      )}
    </section>
  )
}

const Paragraphs = ({ text }: { text: string }) =>
  paragraphsOf(text).map((paragraph, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: paragraphs are told apart by their place alone.
    <p key={index}>{paragraph}</p>
  ))

function Quotation({
  extractId,
  commentary,
  names,
}: Named & { extractId: string; commentary: string }) {
  const services = usePassageServices()
  const extract = useAnnotation(useThemeDesk().road.projectId, extractId)
  if (!extract) return null
  const quote = extract.quote.trim()
  const reference = names
    ? [names.whoSays(extract), services.clockOf(extract)].filter(Boolean).join(' · ')
    : referenceOf(services, extract)
  return (
    <figure className={styles.quotation}>
      <blockquote lang={languageOf(extract)}>“{names ? names.text(quote) : quote}”</blockquote>
      <figcaption className={text.small}>{reference}</figcaption>
      {commentary && <p>{commentary}</p>}
    </figure>
  )
}
