import { removeLargeStudy } from './largeStudy'

const benchmarks = import.meta.glob<() => void | Promise<void>>('./*.bench.*', {
  eager: true,
  import: 'default',
})

/** Runs those whose file name holds one of the given words, or all of them. */
export async function runBenchmarks(wanted: readonly string[]): Promise<void> {
  try {
    for (const [file, measure] of Object.entries(benchmarks)) {
      if (wanted.length === 0 || wanted.some((word) => file.includes(word))) await measure()
    }
  } finally {
    removeLargeStudy()
  }
}
