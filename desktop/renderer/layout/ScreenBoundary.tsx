import { Component, type ReactNode } from 'react'
import { Failure } from '../frame/controls/Failure'
import { Page } from '../frame/Page'

interface ScreenBoundaryProps {
  /** Another one for each visit to a screen. */
  visit: string
  children: ReactNode
}

/** A screen that fails while it draws itself doesn't take the way to the others along. */
export class ScreenBoundary extends Component<ScreenBoundaryProps, { failed: boolean }> {
  override state = { failed: false }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentDidUpdate({ visit }: ScreenBoundaryProps) {
    if (this.state.failed && visit !== this.props.visit) this.setState({ failed: false })
  }

  override render() {
    if (!this.state.failed) return this.props.children
    return (
      <Page>
        <Failure
          error="This screen could not be shown."
          safe="What was saved is still there: open another screen, or this one again."
        />
      </Page>
    )
  }
}
