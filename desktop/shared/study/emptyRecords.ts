/** What tells a record from others: one that lacks it is damaged, and nothing takes its place. */
type Mark = 'id' | 'version' | 'revision' | 'method' | 'created_at' | 'updated_at'
type Unmarked<Item> = { [Name in keyof Item as Name extends Mark ? never : Name]: Item[Name] }

/** The names of fields; none for an object that keeps things under any name. */
type Names<Item> = keyof { [Name in keyof Item as string extends Name ? never : Name]: 1 } & string

type Within<Place extends string, Step extends string> = Place extends ''
  ? Step
  : `${Place}.${Step}`

/** Each kind of record in some content, with its place: the names of fields, and "*" for every member. */
type RecordsIn<Content, Place extends string = ''> = Content extends readonly (infer Member)[]
  ? RecordsIn<Member, Within<Place, '*'>>
  : Content extends object
    ? [Names<Content>] extends [never]
      ? RecordsIn<Content[keyof Content], Within<Place, '*'>>
      : { place: Place; record: Unmarked<Content> } | RecordsInFields<Content, Place>
    : never

type RecordsInFields<Item, Place extends string> = {
  [Name in Names<Item>]-?: RecordsIn<Item[Name & keyof Item], Within<Place, Name>>
}[Names<Item>]

type ByPlace<Kinds> = {
  [Kind in Kinds as Kind extends { place: infer Place extends string }
    ? Place
    : never]: Kind extends {
    record: infer Item
  }
    ? Item
    : never
}

/**
 * For each kind of record in a stored file, its fields while nothing is written in them. A new field doesn't compile
 * until it stands here, and records that were stored without it are read as if it were empty.
 */
export type EmptyRecords<Content> = ByPlace<RecordsIn<Content>>
