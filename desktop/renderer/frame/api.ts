import type { Kelpwick } from '../../bridge/catalogue/catalogue'

declare global {
  interface Window {
    readonly kelpwick: Kelpwick
  }
}

/** Every request to the main process goes through here: `api.<group>.<operation>(…)`. */
export const api = window.kelpwick
