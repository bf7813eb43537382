import { useEffect, useState } from 'react'
import { assetUrls } from '../frame/assetUrls'

/** The bee's picture for the card; none until it can be drawn, or when it cannot be had. */
export function useBee(): HTMLImageElement | undefined {
  const [bee, setBee] = useState<HTMLImageElement>()
  useEffect(() => {
    let isShown = true
    const picture = new Image()
    picture.src = assetUrls.bee
    picture.decode().then(
      () => isShown && setBee(picture),
      () => undefined,
    )
    return () => {
      isShown = false
    }
  }, [])
  return bee
}
