import { type ComponentProps, startTransition, useOptimistic } from 'react'
import { Link, useLocation } from 'react-router'
import { isAt, type Place } from './places'

interface PlaceLinkProps extends Omit<ComponentProps<typeof Link>, 'to'> {
  place: Place
}

/** Leads to a place of the application, and says that it is on its way while the screen before still shows. */
export function PlaceLink({ place, ...link }: PlaceLinkProps) {
  const { pathname } = useLocation()
  // Taken back by React when the new screen is there, as both are changes of one transition.
  const [isOpening, setOpening] = useOptimistic(false)
  return (
    <Link
      {...link}
      to={place.path}
      aria-current={isAt(place, pathname) ? 'page' : undefined}
      aria-busy={isOpening || undefined}
      onClick={() => startTransition(() => setOpening(true))}
    />
  )
}
