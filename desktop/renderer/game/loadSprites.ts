import { assetUrls, type PictureRole } from '../frame/assetUrls'

export type Sprites = Record<PictureRole, HTMLImageElement>

let loading: Promise<Sprites> | undefined

/** Every picture of the page's table, decoded once for every game. After a failure the next call tries again. */
export function loadSprites(): Promise<Sprites> {
  loading ??= Promise.all(Object.entries(assetUrls).map(decoded)).then(
    (pictures) => Object.fromEntries(pictures) as Sprites,
    (failure) => {
      loading = undefined
      throw failure
    },
  )
  return loading
}

async function decoded([role, address]: [string, string]): Promise<[string, HTMLImageElement]> {
  const picture = new Image()
  picture.src = address
  await picture.decode()
  return [role, picture]
}
