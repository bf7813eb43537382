/** "menu" while the annotator shows its first list of actions, "panel" once one of them is open. */
export type AnnotatorStage = 'menu' | 'panel'

/**
 * What closes the annotator over a transcript. Inside means in an element with `data-kw-annotator`.
 * What is being written stays: words to quote in it can be selected elsewhere meanwhile.
 */
export const closesOnPointerDown = (inside: boolean, isWriting = false): boolean =>
  !inside && !isWriting

export const closesOnKey = (key: string): boolean => key === 'Escape'

export const closesOnSelectionChange = (collapsed: boolean, stage: AnnotatorStage): boolean =>
  collapsed && stage === 'menu'

export const closesOnScroll = (inside: boolean, stage: AnnotatorStage): boolean =>
  !inside && stage === 'menu'
