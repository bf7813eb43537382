/*
 * Draws a group theme as a tree of cards, with personal themes placed under their subthemes or
 * directly under the group theme. What is opened, what is traced and whether cross-references show
 * is held in the evidence object, which the cards, the column headings and the button share. Tree
 * works out the grouping and hands each theme to PetBranch, while Lanes names just the columns
 * that are in use. Without branches a hint takes the place of the tree.
 */
import { useMemo } from 'react'
import { countOf } from '../../../../shared/plain/countOf'
import buttons from '../../../frame/controls/buttons.module.css'
import { Section } from '../../../frame/controls/Section'
import { useAnnotations } from '../../../study/useStored'
import { Dot } from '../../library/Dot'
import type { ThemeParts } from '../ThemeCounts'
import styles from './EvidenceMap.module.css'
import { type Branch, otherThemes } from './evidence'
import { MapCard, MapPlace } from './MapCard'
import { PetBranch } from './PetBranch'
import type { ThemeEvidence } from './useEvidence'

interface EvidenceMapProps extends ThemeParts {
  evidence: ThemeEvidence
}

/** A group theme traced back to what was said, from right to left: open a theme or a turn, and what it rests on stands beside it. */
export function EvidenceMap({ desk, theme, evidence }: EvidenceMapProps) {
  const { branches, showsCrossings, showCrossings } = evidence
  return (
    <div className={styles.map}>
      <Section
        title="Evidence map"
        actions={
          <button
            type="button"
            title="Reveal material that also serves other themes, diverges from the pattern or is marked uncertain"
            className={buttons.quiet}
            onClick={() => showCrossings(!showsCrossings)}
          >
            {showsCrossings ? 'Hide cross-references' : 'Show cross-references'}
          </button>
        }
        hint="Expand a theme to see the statements behind it; click any node to trace its chain."
      >
        {branches.length === 0 ? (
          <p className={styles.none}>
            No Personal Experiential Themes feed this theme yet: group them in the builder below.
          </p>
        ) : (
          <Tree desk={desk} theme={theme} evidence={evidence} />
        )}
      </Section>
    </div>
  )
}

/**
 * Mounted only when there are branches, so the root card has something beside it, and the
 * annotations are not asked for here before that.
 */
function Tree({ desk, theme, evidence }: EvidenceMapProps) {
  const { name, get, participants, passages } = theme
  const { branches, trace, texts, showsCrossings } = evidence
  const annotations = useAnnotations(desk.project.id).value
  // Comparing with the other themes takes all annotations of the project, so it is done only while
  // cross-references show and once the annotations are there. Until then PetBranch gets undefined.
  // The memo keeps the result while the reader opens and traces cards.
  const findOthers = useMemo(
    () => (showsCrossings && annotations ? otherThemes(annotations, texts) : undefined),
    [showsCrossings, annotations, texts],
  )
  // Subthemes that hold none of the branches are left out. With branches A, B, C and subthemes one
  // [A] and two [X], only one remains, holding A, while B and C follow after it, directly under
  // the group theme.
  const subthemes = (get?.subthemes ?? []).flatMap((subtheme) => {
    const held = branches.filter(({ petName }) => subtheme.pet_names.includes(petName))
    return held.length > 0 ? [{ ...subtheme, held }] : []
  })
  // Holds the branch objects themselves, not their names. This works because filter passes on the
  // same objects that are looked up below.
  const placed = new Set(subthemes.flatMap(({ held }) => held))
  // Used for branches in and outside subthemes. Skipping a column makes sense only if there is a
  // subtheme column to skip: in the example above B and C skip it, and with no subthemes at all
  // nothing does.
  const branchOf = (branch: Branch) => (
    <PetBranch
      key={branch.petName}
      // Under its own heading, also where others stand in a subtheme.
      skipsColumn={subthemes.length > 0 && !placed.has(branch)}
      desk={desk}
      branch={branch}
      evidence={evidence}
      findOthers={findOthers}
    />
  )
  // The data-evidence-canvas attribute is more than a marker for styles: MapCard searches for it
  // upwards from a card to find what to scroll when something is opened. Without it, opened cards
  // could stay out of view.
  return (
    <>
      <div data-evidence-canvas="" className={styles.canvas}>
        <div className={styles.content}>
          <Lanes evidence={evidence} hasSubthemes={subthemes.length > 0} />
          <ul className={styles.tree}>
            <MapPlace
              card={
                <MapCard
                  kind="get"
                  kicker="Group Experiential Theme"
                  title="The whole map: click to clear the traced chain"
                  meta={[
                    countOf(participants.length, 'participant'),
                    countOf(branches.length, 'Personal Experiential Theme'),
                    countOf(passages.length, 'passage'),
                  ]}
                  onPress={() => trace(undefined)}
                >
                  {get?.color && <Dot colour={get.color} />}
                  {name}
                </MapCard>
              }
            >
              {subthemes.map(({ id, name, divergent, held }) => (
                <MapPlace
                  key={id}
                  card={
                    <MapCard
                      kind="subtheme"
                      kicker="Subtheme"
                      meta={[countOf(held.length, 'theme'), divergent && 'divergent']}
                    >
                      {name}
                    </MapCard>
                  }
                >
                  {held.map(branchOf)}
                </MapPlace>
              ))}
              {branches.filter((branch) => !placed.has(branch)).map(branchOf)}
            </MapPlace>
          </ul>
        </div>
      </div>
      {showsCrossings && (
        <p className={styles.legend}>
          Dashed amber: also serves another theme · dashed rose: divergent / negative case · dashed
          grey: marked uncertain or needing review
        </p>
      )}
    </>
  )
}

/** What stands in each column. */
function Lanes({ evidence, hasSubthemes }: { evidence: ThemeEvidence; hasSubthemes: boolean }) {
  // One list tells of both levels that can be open: a theme by its name, a turn by theme name and
  // turn key with a bar between. Turn t4 of the theme Loss is "Loss|t4", so opening it under one
  // theme leaves the same turn under another closed. Whatever toggles these entries has to write
  // them in the same form.
  const { branches, open } = evidence
  // An opened theme without turns adds no column, so it must not bring up a heading either.
  const hasTurns = ({ petName, turns }: Branch) => turns.length > 0 && open.includes(petName)
  const hasPassages = ({ petName, turns }: Branch) =>
    turns.some(({ key }) => open.includes(`${petName}|${key}`))
  // Headings run from the passages on the left to the group theme on the right, in step with the
  // tree, which grows leftwards as cards are opened.
  return (
    <div className={styles.lanes}>
      {branches.some(hasPassages) && <span>Supporting passages</span>}
      {branches.some(hasTurns) && <span>Experiential Statements</span>}
      <span>Personal Experiential Themes</span>
      {hasSubthemes && <span>Subthemes</span>}
      <span>
        <b>Group Experiential Theme</b>
      </span>
    </div>
  )
}
