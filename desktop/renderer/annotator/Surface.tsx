import { type ComponentProps, type RefObject, useEffectEvent, useLayoutEffect } from 'react'
import type { Size } from '../frame/dialogs/placeBeside'
import { keepPlaced, lift, lower } from '../frame/dialogs/topLayer'
import type { Point } from './place'
import styles from './Surface.module.css'

interface SurfaceProps extends ComponentProps<'div'> {
  ref: RefObject<HTMLDivElement | null>
  place: (surface: Size, window: Size) => Point
}

/** Anything of the annotator that floats over the page. */
export function Surface({ ref, place, className = '', ...props }: SurfaceProps) {
  const put = useEffectEvent((surface: HTMLElement) => {
    const size = { width: surface.offsetWidth, height: surface.offsetHeight }
    const { left, top } = place(size, { width: innerWidth, height: innerHeight })
    surface.style.left = `${left}px`
    surface.style.top = `${top}px`
  })
  useLayoutEffect(() => {
    const surface = ref.current
    if (!surface) return
    lift(surface)
    const stop = keepPlaced(surface, surface, () => put(surface))
    return () => {
      stop()
      lower(surface)
    }
  }, [ref])
  return (
    <div {...props} ref={ref} data-kw-annotator="" className={`${styles.surface} ${className}`} />
  )
}
