/*
 * Draws one code of the list in one of two forms: with a checkbox, passages and an add button
 * while themes are built, or else as one button that puts the code in hand. The list item around
 * both makes the code draggable and tells the desk which code is pointed at. In turn it reads the
 * pointed theme from the desk and marks itself if that theme holds the code. CodeRow is memoised,
 * so the props it gets should keep their identity between renders of the list.
 */
import { type DragEvent, memo } from 'react'
import type { Code } from '../../../shared/coding/codes'
import { countOf } from '../../../shared/plain/countOf'
import { type Holder, Holders } from '../../coding/categories/Holders'
import { extractsWith } from '../../coding/extractsWith'
import { CODES_DRAG } from '../../coding/reader/codingActions'
import buttons from '../../frame/controls/buttons.module.css'
import text from '../../frame/controls/text.module.css'
import { nameCarried } from '../../frame/drags/DragPreview'
import { useSteadyFocus } from '../../frame/useSteadyFocus'
import { useAnnotations } from '../../study/useStored'
import { CodeDot } from '../themes/CodeTag'
import { flyChip } from '../themes/flyChip'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import { linkCodes } from '../themes/themeActions'
import { CodePassages } from './CodePassages'
import styles from './CodeRow.module.css'

interface CodeRowProps {
  code: Code
  holders: readonly Holder[] | undefined
  isBuilding: boolean
  /** The theme that codes are added to, by name and id. */
  target: string | undefined
  targetId: string | undefined
  /** The target has it. */
  isLinked: boolean
  /** Its passages are shown below it. */
  isOpen: boolean
  /**
   * Takes the id of the code to open, or an empty string to close the open one.
   */
  onOpen: (codeId: string) => void
}

/** One code of the study. It can be dragged to a theme. */
export const CodeRow = memo(function CodeRow(props: CodeRowProps) {
  const { code, holders, isBuilding } = props
  const desk = useThemeDesk()
  const isRelated = useDesk(({ pointedTheme }) => holders?.some(({ id }) => id === pointedTheme))
  // Pointer and focus both run these two, so moving through the list by keyboard points at codes
  // just as the mouse does.
  const point = () => desk.set({ pointedCode: code.id })
  const leave = () => desk.set({ pointedCode: '' })
  return (
    <li
      draggable
      data-related={isRelated || undefined}
      className={styles.code}
      onDragStart={({ dataTransfer }: DragEvent) => {
        // The code stays in the list, hence a copy; a drop target that asks for another effect is
        // refused by the browser. The data is a JSON list even for this one code, so whatever
        // takes the drop has to parse a list.
        dataTransfer.effectAllowed = 'copy'
        dataTransfer.setData(CODES_DRAG, JSON.stringify([code.id]))
        nameCarried(dataTransfer, code.name)
      }}
      onPointerEnter={point}
      onPointerLeave={leave}
      onFocus={point}
      onBlur={leave}
    >
      {isBuilding ? <Gathered {...props} /> : <Collected {...props} />}
    </li>
  )
})

/** To be put into themes. */
function Gathered(props: CodeRowProps) {
  const { code, holders, isOpen, onOpen } = props
  const desk = useThemeDesk()
  const isTicked = useDesk(({ ticked }) => ticked.includes(code.id))
  const steady = useSteadyFocus<HTMLDivElement>()
  return (
    <>
      <div className={styles.row} {...steady}>
        <input
          type="checkbox"
          aria-label={`Select code: ${code.name}`}
          checked={isTicked}
          // Only with the first click of a double one, as the second would take it back.
          onChange={({ nativeEvent }) => {
            // For a checkbox, React hands on the native click. Its detail is 1 and then 2 in a
            // double click, and 0 when the space bar is pressed, so the keyboard passes this test
            // as well.
            if ((nativeEvent as UIEvent).detail < 2) desk.tick(code.id)
          }}
        />
        <button
          type="button"
          title={code.name}
          aria-expanded={isOpen}
          className={styles.main}
          onClick={() => onOpen(isOpen ? '' : code.id)}
        >
          <CodeDot codeId={code.id} />
          <span className={text.twoLines}>{code.name}</span>
          <ThemesOf holders={holders} />
        </button>
        <AddToTarget {...props} />
      </div>
      {isOpen && <CodePassages code={code} />}
    </>
  )
}

const ThemesOf = ({ holders }: Pick<CodeRowProps, 'holders'>) => (
  <Holders holders={holders} nowhere="In no theme yet" noun={['theme', 'themes']} />
)

/**
 * Takes one of three forms: nothing without a target, a mark if the theme has the code already, or
 * else a button that adds it. The mark is hidden from speech, which gets a whole sentence in its
 * place.
 */
function AddToTarget({ code, target, targetId, isLinked }: CodeRowProps) {
  const desk = useThemeDesk()
  if (targetId === undefined) return null
  if (isLinked) {
    return (
      <span className={styles.linked}>
        <span aria-hidden="true">✓ In theme</span>
        <span className={text.forSpeech}>
          {code.name} is in {target}
        </span>
      </span>
    )
  }
  return (
    <button
      type="button"
      aria-label={`Add ${code.name} to ${target}`}
      className={buttons.quiet}
      onClick={({ currentTarget }) => {
        // Measured before the link is made, as a code with its first theme can move to another
        // group and take its row along. The chip then starts from where the row was. It does not
        // wait for the link to be stored.
        const from = currentTarget.closest('li')?.getBoundingClientRect()
        void linkCodes(desk, [code.id], targetId)
        if (from) flyChip(code.id, targetId, from)
      }}
    >
      Add
    </button>
  )
}

/** To be looked into. */
function Collected({ code, holders }: CodeRowProps) {
  const desk = useThemeDesk()
  const isChosen = useDesk(({ codeId }) => codeId === code.id)
  const passages = extractsWith(useAnnotations(desk.road.projectId).value, code.id)
  // The name and the quote of the first passage, joined by a dot. A code without passages has no
  // quote; the filter drops the gap, so the name stands alone with no dot after it.
  const title = [code.name, passages[0]?.quote].filter(Boolean).join(' · ')
  return (
    <button
      type="button"
      title={title}
      aria-pressed={isChosen}
      className={styles.choice}
      onClick={() => desk.set({ codeId: code.id })}
    >
      <span className={text.twoLines}>{code.name}</span>
      <span className={styles.facts}>
        {countOf(passages.length, 'passage')}
        <ThemesOf holders={holders} />
      </span>
    </button>
  )
}
