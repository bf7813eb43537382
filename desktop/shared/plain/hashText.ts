/** The 32-bit FNV-1a hash: what is chosen by an id this way is the same on every computer. */
export function hashText(text: string, seed = 2166136261): number {
  let hash = seed
  for (let at = 0; at < text.length; at++) hash = Math.imul(hash ^ text.charCodeAt(at), 16777619)
  return hash >>> 0
}
