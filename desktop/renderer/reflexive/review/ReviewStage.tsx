import { useRef } from 'react'
import type { Annotation } from '../../../shared/coding/annotations'
import buttons from '../../frame/controls/buttons.module.css'
import { EmptyState } from '../../frame/controls/EmptyState'
import { ThemeComparison } from '../comparison/ThemeComparison'
import { useComparedThemes } from '../comparison/useComparedThemes'
import type { StageHost } from '../StageHost'
import { useThemes } from '../themes/ThemeDesk'
import { flyToComplications } from './flyToComplications'
import { ReviewPassages, type ReviewPassagesHandle } from './ReviewPassages'
import styles from './ReviewStage.module.css'
import { ThemeChoices } from './ThemeChoices'
import { ThemeReview } from './ThemeReview'

/** Where a theme is tested against what was said. */
export function ReviewStage({ themeId, go }: StageHost) {
  const theme = useThemes().find(({ id }) => id === themeId)
  const pair = useComparedThemes()
  const passages = useRef<ReviewPassagesHandle>(null)
  if (pair) return <ThemeComparison key={pair.map(({ id }) => id).join()} pair={pair} isReview />
  return (
    <div data-fills="" className={styles.review}>
      <ThemeChoices />
      {theme ? (
        <>
          <ThemeReview
            key={theme.id}
            theme={theme}
            onShow={(extract: Annotation) => passages.current?.show(extract)}
          />
          <ReviewPassages
            key={`passages of ${theme.id}`}
            ref={passages}
            theme={theme}
            onMarked={flyToComplications}
          />
        </>
      ) : (
        <div>
          <EmptyState
            title="No theme chosen"
            action={
              <button type="button" className={buttons.primary} onClick={() => go('themes')}>
                Build themes
              </button>
            }
          >
            Choose a theme to review, or develop a candidate from your codes.
          </EmptyState>
        </div>
      )}
    </div>
  )
}
