/*
 * Draws the nodes of the thematic map and describes them to the canvas. Each node is one of three
 * kinds, and contentOnMap and lookOnMap tell them apart in the same order: the card for loose
 * codes, then a code, then a theme. Both read the same MapContent, so what is drawn and the label,
 * colours and line limits around it agree. A new kind of node needs a branch in both.
 */
import type { CSSProperties } from 'react'
import { countOf } from '../../../shared/plain/countOf'
import { THEME_STATUS_LABELS, themeName } from '../../../shared/reflexive/themes'
import { inThemeHue, ThemeDot } from '../../coding/ThemeDot'
import { codeIdOf } from '../../map/codeNodes'
import type { MapNode } from '../../map/MapGraph'
import type { MapNodeProps } from '../../map/MapHost'
import { recordIn } from '../../study/recordIn'
import { useAnnotations } from '../../study/useStored'
import { type PassageServices, usePassageServices } from '../passages/PassageServices'
import { Voices } from '../passages/Speaker'
import { themeVoices } from '../themePassages'
import { useThemeDesk } from '../themes/ThemeDesk'
import { themeCardLines } from './cardSizes'
import type { MapContent } from './MapContent'
import styles from './NodeOnMap.module.css'
import { LOOSE, LOOSE_LABEL } from './thematicGraph'
import type { MapTheme } from './themesOnMap'

/** As many voices as a card has room for, and as many codes while it is closed. */
const MOST_VOICES = 4
/**
 * A closed card with 20 codes draws 18 dots and nothing for the other two. The loose card still
 * gives the full number in words.
 */
const MOST_DOTS = 18

/** Of a card, in pixels of the map. */
const CORNER = 10

/**
 * A code is loose when the holders map has no entry for its id. The card and its label both count
 * through here, so their numbers can't differ.
 */
const looseCodes = ({ codes, holders }: MapContent) => codes.filter(({ id }) => !holders.has(id))

/** What a card or a code shows. */
export function contentOnMap(node: MapNode, content: MapContent) {
  const isOpen = content.open.has(node.id)
  if (node.id === LOOSE) return <LooseCard content={content} isOpen={isOpen} />
  // Compared with undefined because that is how codeIdOf answers for a node that is no code; what
  // is left after this is looked up as a theme.
  const codeId = codeIdOf(node)
  if (codeId !== undefined) return <CodePill codeId={codeId} name={node.label} />
  // A node whose theme has no record draws nothing, just as lookOnMap gives undefined for it.
  const theme = recordIn(content.themes, node.id)
  return theme && <ThemeCard theme={theme} content={content} isOpen={isOpen} />
}

interface CardProps {
  content: MapContent
  isOpen: boolean
}

function ThemeCard({ theme, content, isOpen }: CardProps & { theme: MapTheme }) {
  const { hueOf } = usePassageServices()
  const annotations = useAnnotations(useThemeDesk().road.projectId).value ?? []
  const voices = themeVoices(theme, annotations)
  // A concept of nothing but spaces trims to an empty string and gets no line of its own.
  const concept = theme.concept.trim()
  // The empty span keeps the foot at two children when there are no voices, so the status or the
  // dots stay in second place. Dots are drawn just for codes that have an entry in holders; other
  // ids in the theme's list are passed over.
  return (
    <>
      <span className={styles.name}>
        <ThemeDot id={theme.id} hue={hueOf(theme.id)} />
        <span>{themeName(theme)}</span>
      </span>
      {concept && <span className={styles.concept}>{concept}</span>}
      <span className={styles.foot}>
        {voices.length > 0 ? (
          <Voices interviewIds={voices} size={16} most={MOST_VOICES} />
        ) : (
          <span />
        )}
        {isOpen ? (
          <span className={styles.status}>{THEME_STATUS_LABELS[theme.status]}</span>
        ) : (
          <Dots ids={theme.codeIds.filter((id) => content.holders.has(id))} />
        )}
      </span>
    </>
  )
}

function LooseCard({ content, isOpen }: CardProps) {
  const loose = looseCodes(content)
  // The count stays whether the card is open or closed; the dots give way to an empty span once it
  // is open.
  return (
    <>
      <span className={styles.name}>{LOOSE_LABEL}</span>
      <span className={styles.foot}>
        {isOpen ? <span /> : <Dots ids={loose.map(({ id }) => id)} />}
        <span className={styles.status}>{countOf(loose.length, 'code')}</span>
      </span>
    </>
  )
}

const CodePill = ({ codeId, name }: { codeId: string; name: string }) => (
  <>
    <CodeDot codeId={codeId} />
    <span className={styles.code}>{name.trim() || 'Unnamed code'}</span>
  </>
)

const Dots = ({ ids }: { ids: readonly string[] }) => (
  <span className={styles.dots}>
    {ids.slice(0, MOST_DOTS).map((id) => (
      <CodeDot key={id} codeId={id} />
    ))}
  </span>
)

const CodeDot = ({ codeId }: { codeId: string }) => (
  <i className={styles.dot} style={{ background: usePassageServices().colourOf(codeId) }} />
)

/** How a card or a code looks, and what it is called. */
export function lookOnMap(
  node: MapNode,
  content: MapContent,
  { hueOf, colourOf }: Pick<PassageServices, 'hueOf' | 'colourOf'>,
): MapNodeProps | undefined {
  const expanded = content.open.has(node.id)
  if (node.id === LOOSE) {
    const count = countOf(looseCodes(content).length, 'code')
    return {
      data: { status: 'candidate' },
      expanded,
      label: `${LOOSE_LABEL}: ${count}`,
      style: { borderRadius: CORNER },
    }
  }
  const codeId = codeIdOf(node)
  if (codeId !== undefined) {
    // These holders are keyed by the plain code id, not by the id of the node.
    const holders = content.holders.get(codeId) ?? []
    // One holder isn't worth naming, two or more are: a code held by "Care" and "Trust" gets the
    // label ending ", in Care and Trust".
    const isShared = holders.length > 1
    const where = isShared ? `, in ${holders.map(themeName).join(' and ')}` : ''
    // Half the height as radius makes the ends round, so a code 28 high gets 14. The cast is
    // needed because CSSProperties doesn't know custom properties such as --code.
    return {
      data: { shared: isShared || undefined },
      label: `Code: ${node.label}${where}`,
      style: { '--code': colourOf(codeId), borderRadius: node.height / 2 } as CSSProperties,
    }
  }
  const theme = recordIn(content.themes, node.id)
  if (!theme) return undefined
  // A theme counts as a part just while its parent is among the themes on the map. Without a
  // parentId nothing matches, as no id is undefined.
  const isPart = content.themes.some(({ id }) => id === theme.parentId)
  const lines = themeCardLines(theme, isPart)
  // The line limits come from themeCardLines, given the same isPart as the data. A concept of 0
  // lines is raised to 1, so the style never receives a limit of 0.
  return {
    data: { status: theme.status, subtheme: isPart || undefined },
    expanded,
    label: `Theme: ${themeName(theme)}`,
    style: {
      ...inThemeHue(hueOf(theme.id)),
      borderRadius: CORNER,
      '--name-lines': lines.name,
      '--concept-lines': Math.max(1, lines.concept),
    } as CSSProperties,
  }
}
