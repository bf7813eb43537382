import { Fragment } from 'react'

type Fact = string | false | undefined

/** Facts in a row. After a name that is written from the right, numbers stay beside their words. */
export const Facts = ({ of: facts }: { of: readonly Fact[] }) =>
  facts
    .filter((fact) => fact)
    .map((fact, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: two of them can be the same, and they keep their order.
      <Fragment key={index}>
        {index > 0 && ' · '}
        <bdi>{fact}</bdi>
      </Fragment>
    ))
