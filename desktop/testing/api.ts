import { type Mock, vi } from 'vitest'
import { catalogue, type Kelpwick } from '../bridge/catalogue/catalogue'
import { isOperation, isPush } from '../bridge/operation'

type Answered<Group> = {
  readonly [Name in keyof Group]: Group[Name] extends (...args: never[]) => unknown
    ? Mock<Group[Name]>
    : Answered<Group[Name]>
}

/** Until a test says what a request answers, it is refused by name; news never come. */
function answersOf(group: object, path: string): object {
  const answers = Object.entries(group).map(([name, entry]: [string, object]) => {
    const full = path + name
    if (isPush(entry)) return [name, vi.fn(() => () => undefined)]
    if (!isOperation(entry)) return [name, answersOf(entry, `${full}.`)]
    const refuse = async () => {
      throw new Error(`This test has no answer for ${full}.`)
    }
    return [name, vi.fn(refuse)]
  })
  return Object.fromEntries(answers)
}

/** What stands in for the main process in the page's tests: each request answers what the test says, in the catalogue's types. */
export const api = answersOf(catalogue, '') as Answered<Kelpwick>
