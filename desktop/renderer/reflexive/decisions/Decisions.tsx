/*
 * Shows the reasons noted on a theme and, below them, the forms that ask about a change or a move
 * just made. Noted reasons come from the theme itself, while open questions and half-written
 * answers live on the desk. Writing changes the desk, and noting goes through askWhy, which stores
 * the answer and then takes the question away.
 */
import type { ReflexiveTheme, ThemeDecision } from '../../../shared/reflexive/reflexiveState'
import { reflexiveDecisionPhrase } from '../../../shared/reflexive/themeDecisions'
import { Fold } from '../../frame/controls/Fold'
import { useDesk, useThemeDesk } from '../themes/ThemeDesk'
import { answerWhy, answerWhyMoved, changeQuestion, dropQuestion } from './askWhy'
import styles from './Decisions.module.css'
import { decisionTime } from './decisionTime'
import { WhyForm } from './WhyForm'

/** Whether the researcher is asked about a change of a theme. */
export const useIsAskedWhy = (themeId: string): boolean =>
  useDesk(
    ({ questions, moveQuestion }) =>
      questions.some((question) => question.themeId === themeId) ||
      moveQuestion?.themeId === themeId,
  )

/** Why a theme changed, the latest reason first, and the question about a change just made. */
export function Decisions({ theme }: { theme: ReflexiveTheme }) {
  const { id, name, decisions = [] } = theme
  const desk = useThemeDesk()
  // One question at most is expected for a theme, which askWhy sees to, so the first match will
  // do.
  const question = useDesk(({ questions }) => questions.find(({ themeId }) => themeId === id))
  // A move is asked about at the theme that the code went to, not at the one it left.
  const move = useDesk(({ moveQuestion }) =>
    moveQuestion?.themeId === id ? moveQuestion : undefined,
  )
  // The answer about a move lies beside its question on the desk, not inside it as with the other
  // questions.
  const moveAnswer = useDesk((state) => state.moveAnswer)
  // Reasons are stored oldest first, as answerWhy appends them. From d1, d2, d3 this takes d3 as
  // the latest and d2, d1 as the earlier ones. toReversed makes a copy, so the stored array keeps
  // its order.
  const [latest, ...earlier] = decisions.toReversed()
  if (!latest && !question && !move) return null
  return (
    <section
      aria-label={`Analytic decisions for ${name.trim() || 'this theme'}`}
      className={styles.decisions}
    >
      {latest && <DecisionLine decision={latest} />}
      {earlier.length > 0 && (
        <Fold title="Earlier reasons">
          {earlier.map((decision) => (
            <DecisionLine key={decision.id} decision={decision} />
          ))}
        </Fold>
      )}
      {question && (
        <WhyForm
          themeId={id}
          label="Why this change?"
          change={reflexiveDecisionPhrase(question)}
          answer={question.answer}
          onWrite={(answer) => changeQuestion(desk, id, { answer })}
          onNote={(text) => answerWhy(desk, question, text)}
          onDismiss={() => dropQuestion(desk, question)}
        />
      )}
      {move && (
        <WhyForm
          themeId={id}
          label="Why this move?"
          change={`Moved “${move.codeName}” here from “${desk.nameOf(move.fromId)}”`}
          answer={moveAnswer}
          onWrite={(moveAnswer) => desk.set({ moveAnswer })}
          onNote={(text) => answerWhyMoved(desk, move, text)}
          onDismiss={() => desk.set({ moveQuestion: undefined })}
        />
      )}
    </section>
  )
}

const DecisionLine = ({ decision }: { decision: ThemeDecision }) => (
  <p className={styles.line}>
    {[
      <strong key="phrase">{reflexiveDecisionPhrase(decision)}</strong>,
      ` · ${decisionTime(decision.at)} · `,
      decision.text,
    ]}
  </p>
)
