import '../gelasio.css'

/** It has the widths of Georgia, which few Linux computers have. */
const OWN_SERIF = 'Gelasio'

const SANS = new Set(['Calibri', 'Arial'])

/** What a face that this computer lacks is drawn in, the most alike first. */
const STAND_INS: Record<string, string[]> = {
  Cambria: ['Charter', 'Georgia'],
  Garamond: ['EB Garamond', 'Iowan Old Style', 'Palatino'],
  Calibri: ['Avenir Next', 'Helvetica Neue', 'Arial'],
  'Times New Roman': ['Times'],
  Arial: ['Helvetica Neue'],
}

interface PaperFace {
  chosen: string
  /** The one that pages are drawn in here. */
  used: string
  /** As a list of font families. */
  stack: string
}

export function paperFace(family: string): PaperFace {
  const chosen = family.trim() || 'Georgia'
  const isSans = SANS.has(chosen)
  const used = [chosen, ...(STAND_INS[chosen] ?? ['Georgia'])].find(isInstalled)
  if (isSans) {
    const face = used ?? 'Helvetica Neue'
    return { chosen, used: face, stack: `"${face}", "Helvetica Neue", Arial, sans-serif` }
  }
  const face = used ?? OWN_SERIF
  return { chosen, used: face, stack: `"${face}", Georgia, ${OWN_SERIF}, serif` }
}

const known = new Map<string, boolean>()

function isInstalled(face: string): boolean {
  const answer = known.get(face) ?? looksInstalled(face)
  known.set(face, answer)
  return answer
}

const SAMPLE = 'Every interview begins with a story. ffi mw 0123456789'

/** A face that isn't there leaves the words as wide as the one behind it makes them. */
function looksInstalled(face: string): boolean {
  const context = document.createElement('canvas').getContext('2d')
  if (!context) return false
  const widthIn = (families: string) => {
    context.font = `32px ${families}`
    return context.measureText(SAMPLE).width
  }
  return ['monospace', 'serif', 'sans-serif'].some(
    (generic) => Math.abs(widthIn(`"${face}", ${generic}`) - widthIn(generic)) > 0.5,
  )
}

let loaded: Promise<unknown> | undefined

/** Words measured before their face is there would be cut in the wrong places. */
export function loadPaperFaces(): Promise<unknown> {
  const looks = ['', 'italic ', 'bold ', 'italic bold ']
  // A letter for each of its files.
  loaded ??= Promise.all(
    looks.map((look) => document.fonts.load(`${look}12px ${OWN_SERIF}`, 'aāạ')),
  )
  return loaded
}
