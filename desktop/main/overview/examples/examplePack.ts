import type { MethodType } from '../../../shared/study/methodTypes'
import { joinLines } from '../joinLines'
import { content } from './content/content'
import type { ExampleStudy } from './ExampleStudy'
import { framework } from './framework/framework'
import { grounded } from './grounded/grounded'
import { narrative } from './narrative/narrative'
import { reflexive } from './reflexive/reflexive'

export const EXAMPLE_PACK_MARKER = 'Kelpwick fictional method examples v1'

/** Stands in the description of a study, and finds it again under whatever title. */
export const examplePackTag = (method: MethodType): string => `[${EXAMPLE_PACK_MARKER}:${method}]`

/** The step that takes a whole worked analysis back. */
export const LABEL = 'Load fictional worked example'

export const exampleStudies: readonly ExampleStudy[] = [
  reflexive,
  framework,
  grounded,
  narrative,
  content,
].map(joinLines)
