/** For sorting by texts as they stand, such as days and times; no language's alphabet is asked. */
export const byText =
  <Item>(textOf: (item: Item) => string) =>
  (first: Item, second: Item): number => {
    const [one, other] = [textOf(first), textOf(second)]
    return one < other ? -1 : Number(one > other)
  }
