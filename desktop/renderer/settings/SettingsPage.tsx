import type { ReactNode } from 'react'
import { PageHeader } from '../frame/controls/PageHeader'
import { SettingsTabs } from '../frame/controls/SettingsTabs'
import { Page } from '../frame/Page'

/** What the settings screens share: the way from one to the next. */
export const SettingsPage = ({ children }: { children: ReactNode }) => (
  <Page>
    <PageHeader title="Settings" />
    <SettingsTabs />
    {children}
  </Page>
)
