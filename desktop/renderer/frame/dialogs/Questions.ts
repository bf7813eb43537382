import { useSyncExternalStore } from 'react'
import { giveFocusBack, returnTarget } from './returnFocus'

export interface Question<Request, Answer> {
  readonly id: number
  readonly request: Request
  readonly answer: (answer: Answer) => void
}

/** Questions to the person at the screen, one at a time: each waits until the one before is answered. */
export class Questions<Request, Answer> {
  private readonly waiting: Question<Request, Answer>[] = []
  private host: (() => void) | undefined
  private returnTo: Element | null = null
  private lastId = 0

  constructor(private readonly unheard: Answer) {}

  /** Without a host to show it, a question gets the answer of someone who turns away. */
  ask(request: Request): Promise<Answer> {
    if (!this.host) return Promise.resolve(this.unheard)
    if (!this.waiting.length) this.returnTo = returnTarget()
    return new Promise((resolve) => {
      const question = {
        id: ++this.lastId,
        request,
        answer: (answer: Answer) => {
          if (this.waiting[0] !== question) return
          this.waiting.shift()
          if (!this.waiting.length) giveFocusBack(this.returnTo)
          this.host?.()
          resolve(answer)
        },
      }
      this.waiting.push(question)
      this.host?.()
    })
  }

  readonly shown = () => this.waiting[0]

  readonly connect = (host: () => void) => {
    this.host = host
    return () => {
      this.host = undefined
      while (this.waiting[0]) this.waiting[0].answer(this.unheard)
    }
  }
}

/** For the one component that shows these questions. */
export const useQuestion = <Request, Answer>(questions: Questions<Request, Answer>) =>
  useSyncExternalStore(questions.connect, questions.shown)
