/*
 * Checks the link through a slow change of screen, with a lazy component whose arrival the test
 * decides.
 */
import { lazy, Suspense } from 'react'
import { MemoryRouter, Route, Routes } from 'react-router'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { root } from '../../testing/pageRoot'
import { PlaceLink } from './PlaceLink'

test('a place says that it is being opened while the screen before still shows', async () => {
  // Filled in when React first draws the lazy screen, which is after the click. Until it is
  // called, the transition can't finish.
  let arrive = (_: { default: () => string }) => {}
  const Help = lazy(
    () =>
      new Promise<{ default: () => string }>((resolve) => {
        arrive = resolve
      }),
  )
  root.render(
    <MemoryRouter>
      <PlaceLink place={{ path: '/help', name: 'Help', icon: 'help' }}>Help</PlaceLink>
      <Suspense>
        <Routes>
          <Route path="/" element="The screen before" />
          <Route path="/help" element={<Help />} />
        </Routes>
      </Suspense>
    </MemoryRouter>,
  )
  const link = page.getByRole('link', { name: 'Help' })
  await link.click()
  // The old screen stays because the navigation is a transition: React keeps what is shown and
  // doesn't fall back to the empty suspense.
  await expect.element(link).toHaveAttribute('aria-busy', 'true')
  await expect.element(page.getByText('The screen before')).toBeVisible()
  arrive({ default: () => 'How it works' })
  await expect.element(page.getByText('How it works')).toBeVisible()
  await expect.element(link).not.toHaveAttribute('aria-busy')
  await expect.element(link).toHaveAttribute('aria-current', 'page')
})
