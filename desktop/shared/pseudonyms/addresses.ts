const ADDRESS = /[\p{L}\p{M}\p{N}._%+#@-]{1,100}/gu

/** Whether a word is what computers call something by: "maryevans1975@hotmail.com", "#maryevans", "mary_1.jpg". */
export const isAddress = (word: string): boolean => /[@#]|\.\p{Ll}/u.test(word)

/** E-mail addresses, tags and names of files. */
export function addressesIn(texts: readonly string[]): string[] {
  const isJoined = (text: string) => isAddress(text) || /[\p{L}_][\p{N}_]|[\p{N}_]\p{L}/u.test(text)
  const words = texts.filter(isJoined).flatMap((text) => text.match(ADDRESS) ?? [])
  return [...new Set(words.map((word) => word.replace(/^[._%+-]+|[._%+#@-]+$/g, '')))].filter(
    isJoined,
  )
}
