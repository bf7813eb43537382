import type { ReactNode } from 'react'
import type { IconName } from '../frame/controls/iconPaths'

export interface HelpSection {
  /** The fragment of the address that opens it. */
  id: string
  icon: IconName
  title: string
  body: ReactNode
}
