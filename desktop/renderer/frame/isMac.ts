/**
 * Looks for Macintosh in the user agent, once, on loading.
 */
export const IS_MAC = navigator.userAgent.includes('Macintosh')
