import { monitorEventLoopDelay } from 'node:perf_hooks'

export function report(name: string, measured: string, aim: string): void {
  console.log(`${name.padEnd(72)} ${measured.padStart(9)}   aim: ${aim}`)
}

export const milliseconds = (value: number): string => `${value.toFixed(value < 10 ? 2 : 0)} ms`

type Task = (run: number) => unknown

/** How many times as long the task takes as what it is measured against, run in turn with it. */
export async function timesAsLong(task: Task, against: Task, runs = 15): Promise<string> {
  const taken: [number[], number[]] = [[], []]
  for (let run = 0; run < runs; run++) {
    taken[0].push(await duration(task, run))
    taken[1].push(await duration(against, run))
  }
  return `${(median(taken[0]) / median(taken[1])).toFixed(2)} ×`
}

export async function medianDuration(task: Task, runs = 15): Promise<number> {
  const taken: number[] = []
  for (let run = 0; run < runs; run++) taken.push(await duration(task, run))
  return median(taken)
}

async function duration(task: Task, run: number): Promise<number> {
  const started = performance.now()
  await task(run)
  return performance.now() - started
}

export const median = (values: number[]): number =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] as number

/** The longest time in milliseconds for which nothing else was answered while the task ran. */
export async function longestHold(task: () => Promise<unknown>): Promise<number> {
  const delays = monitorEventLoopDelay({ resolution: 1 })
  delays.enable()
  await task()
  delays.disable()
  return delays.max / 1e6
}
