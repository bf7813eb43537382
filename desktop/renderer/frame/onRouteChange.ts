/** Calls back when another screen is opened. The router changes the address without a "hashchange". */
export function onRouteChange(changed: () => void): () => void {
  let route = location.hash
  const look = () => {
    if (location.hash === route) return
    route = location.hash
    changed()
  }
  navigation.addEventListener('currententrychange', look)
  return () => navigation.removeEventListener('currententrychange', look)
}
