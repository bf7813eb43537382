import { useEffect, useState } from 'react'
import { type Appearance, type AppearanceChoice, loadAppearance } from './appearance'
import { chooseAppearance } from './paintAppearance'

/** The look in force, and a way to choose another; also hears of changes made elsewhere or by the light. */
export function useAppearance(): [Appearance, (choice: AppearanceChoice) => void] {
  const [appearance, setAppearance] = useState(loadAppearance)
  useEffect(() => {
    const changed = (event: CustomEvent<Appearance>) => setAppearance(event.detail)
    addEventListener('kw-appearance-change', changed)
    return () => removeEventListener('kw-appearance-change', changed)
  }, [])
  return [appearance, chooseAppearance]
}
