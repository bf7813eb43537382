import { read, safeRemove, safeWrite } from '../frame/pageStorage'

const IPA_EARLIER_READ_KEY = 'kw-ipa-earlier-read'

/** Whether IPA interviews are read in the earlier Read view. */
export const readEarlierRead = (): boolean => read(IPA_EARLIER_READ_KEY) === '1'

/** A choice that storage refuses lasts until the screen closes. */
export function saveEarlierRead(isOn: boolean): void {
  safeRemove(IPA_EARLIER_READ_KEY)
  if (isOn) safeWrite(IPA_EARLIER_READ_KEY, '1')
}
