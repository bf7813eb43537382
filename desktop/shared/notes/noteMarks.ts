/** #tag, where a word begins. */
export const TAG_PATTERN = /(?:^|\s)#([A-Za-z\d][\w/-]*)/g

/** [[note]], [[note|shown text]] and [[note#heading]]. */
export const WIKI_LINK_PATTERN = /\[\[([^\]|#]+)(?:[|#]([^\]]*))?\]\]/g
