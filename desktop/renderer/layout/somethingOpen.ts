const QUESTION = '[role="alertdialog"]'
const DIALOG = `[role="dialog"], ${QUESTION}`
const MENU_OR_DIALOG = `${DIALOG}, [role="menu"]`
const ANYTHING = [
  MENU_OR_DIALOG,
  // What belongs to chosen words or to a line has other roles, or none.
  '[data-kw-annotator]',
  '[data-ipa-composer]',
  '[data-kw-floating-nav]',
].join()

type Counts = (surface: Element) => boolean

/** Some surfaces only hide when they are closed. */
const isOpen = (surfaces: string, counts: Counts = () => true): boolean =>
  [...document.querySelectorAll(surfaces)].some(
    (surface) => surface.checkVisibility({ visibilityProperty: true }) && counts(surface),
  )

/** Whether something lies over the page that keys and the pointer belong to first. */
export const somethingOpen = (counts?: Counts): boolean => isOpen(ANYTHING, counts)

/** The same without menus and what belongs to chosen words. */
export const dialogOpen = (counts?: Counts): boolean => isOpen(DIALOG, counts)

/** Whether an answer is waited for, before anything else can be done. */
export const questionOpen = (): boolean => isOpen(QUESTION)

export const isInDialog = (target: Element): boolean => target.closest(DIALOG) !== null

export const isInMenuOrDialog = (target: Element): boolean =>
  target.closest(MENU_OR_DIALOG) !== null
