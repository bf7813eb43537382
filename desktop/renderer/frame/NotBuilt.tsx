import { PageHeader } from './controls/PageHeader'
import { Page } from './Page'

/** Stands where a screen will be, and says so. */
export const NotBuilt = ({ title }: { title: string }) => (
  <Page>
    <PageHeader title={title} subtitle="This screen isn’t built yet." />
  </Page>
)
