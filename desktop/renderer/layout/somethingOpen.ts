const OPEN_SURFACES = [
  '[role="menu"]',
  '[role="dialog"]',
  '[role="alertdialog"]',
  'dialog[open]',
  '[data-kw-annotator]',
  '[data-ipa-composer]',
  '[data-kw-floating-nav]',
].join()

/** Whether something lies over the page that keys and the pointer belong to first. */
export const somethingOpen = (): boolean =>
  [...document.querySelectorAll(OPEN_SURFACES)].some((surface) =>
    surface.checkVisibility({ visibilityProperty: true }),
  )
