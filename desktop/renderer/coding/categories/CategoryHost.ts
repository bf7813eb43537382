import type { ComponentProps, ReactNode } from 'react'
import type { CodeCategory } from '../../../shared/coding/codeCategories'
import type { StudyCodes } from './StudyCodes'

interface NewCategory {
  id: string
  name: string
  codeIds: string[]
  /** Empty unless it is made of a code. */
  definition: string
}

/** What the builder says, where a study's method has words of its own. */
export const CATEGORY_WORDS = {
  /** Of the pane with the categories. */
  label: 'Analysis categories',
  title: 'Categories',
  placeholder: 'Name a category',
  placeholderPicked: 'Category for the selected codes',
  add: 'Add',
  archived: 'Archived categories',
  none: 'Name your first category, or use a code as one. Coding stays on its original passages.',
  /** On the category that codes are added to, where its card says so. */
  taking: '',
}

/** How a studio stores what is done with its categories. Each answers whether it was stored. */
export interface CategoryChanges {
  create: (category: NewCategory) => Promise<boolean>
  link: (categoryId: string, codeIds: string[]) => Promise<boolean>
  archive: (categoryId: string, archived: boolean) => Promise<boolean>
  /** Puts a new category in the place of one or two. */
  revise: (replaced: string[], category: Omit<NewCategory, 'definition'>) => Promise<boolean>
  /** Without a parent it stands on its own. This is stored like typing. */
  nest: (categoryId: string, parentId: string | undefined) => void
  /** Where the order of the categories means something. */
  moveEarlier?: (categoryId: string) => Promise<boolean>
}

/** What a studio hands to the builder of its categories. */
export interface CategoryHost<Category extends CodeCategory> {
  projectId: string
  /** Archived ones too. */
  categories: readonly Category[]
  /** The category in hand, to which codes are added. */
  selected: string
  select: (categoryId: string) => void
  /** The same object each time. */
  changes: CategoryChanges
  /** What an open card holds above its options. */
  children: (category: Category) => ReactNode
  /** What a closed card says below its name. */
  summary?: (category: Category) => string
  /** A category revised alone stays as it is: the picked codes that it holds make a new one. */
  splits?: boolean
  words?: Partial<typeof CATEGORY_WORDS>
  /** The same for the pane with the codes. */
  codeWords?: ComponentProps<typeof StudyCodes>['words']
  /** What becomes of a category that is revised. */
  revisionHint: string
  /** What nesting leaves as it is; none where `children` say in which category one sits. */
  nestingHint?: string
  /** What archiving leaves as it is. */
  archivingHint?: string
}
