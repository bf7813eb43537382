/** Who says something beside the title of the interview, which can begin the name already: "Interview 02, Speaker 1". */
export const whoAndWhere = (who: string, title: string): string[] =>
  who.startsWith(title) ? [who] : [who, title]
