import { useMemo, useState } from 'react'
import { toggled } from '../../../../shared/plain/toggled'
import { useAnnotations } from '../../../study/useStored'
import { useInterviewTexts } from '../../../transcript/useInterviewTexts'
import type { StudioDesk } from '../../StudioDesk'
import type { OpenTheme } from '../openTheme'
import { branchesOf } from './evidence'
import type { Traced } from './traced'

export type ThemeEvidence = ReturnType<typeof useEvidence>

const NONE: readonly string[] = []

/** What a theme rests on, and how far one has gone into it. Interviews are read once they are wanted, and kept. */
export function useEvidence({ project }: StudioDesk, theme: OpenTheme, isWanted: boolean) {
  const [isKept, keep] = useState(isWanted)
  if (isWanted && !isKept) keep(true)
  const { passages } = theme
  const interviews = useMemo(
    () => (isKept ? [...new Set(passages.map(({ transcript_id }) => transcript_id))] : NONE),
    [isKept, passages],
  )
  const { texts, error } = useInterviewTexts(project.id, interviews)
  const annotations = useAnnotations(project.id).value
  const branches = useMemo(
    () => (isKept && annotations ? branchesOf(theme, annotations, texts) : []),
    [isKept, theme, annotations, texts],
  )

  const [traced, trace] = useState<Traced>()
  /** The themes and turns that show what is behind them. */
  const [open, setOpen] = useState(NONE)
  const [showsCrossings, showCrossings] = useState(false)
  return {
    branches,
    texts,
    error,
    traced,
    trace,
    open,
    toggle: (key: string) => setOpen(toggled(open, key)),
    showsCrossings,
    showCrossings,
  }
}
