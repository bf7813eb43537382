/*
 * Checks that a trace goes down from a node first and then up from all it found, on a small graph
 * in which home and tea point at each other.
 */
import { expect, test } from 'vitest'
import { makeMapNode } from '../../testing/makeMapNode'
import { connectedTrace } from './connectedTrace'

const links = ['group>home', 'group>work', 'ana>home', 'ana>sea', 'home>tea', 'tea>home'].map(
  (pair) => {
    const [source, target] = pair.split('>') as [string, string]
    return { source, target, length: 100 }
  },
)
const ids = ['group', 'ana', 'home', 'work', 'sea', 'tea']
const graph = { nodes: ids.map((id) => makeMapNode(id)), links }

/**
 * The siblings work and sea are missing under home, since the way up does not turn down again.
 * Order is free, as sets are compared.
 */
const traces: [id: string, trace: string[]][] = [
  ['', ids],
  ['home', ['home', 'tea', 'group', 'ana']],
  ['group', ['group', 'home', 'work', 'tea', 'ana']],
  ['work', ['work', 'group']],
]
for (const [id, trace] of traces) {
  test(`the family of ${id || 'nobody'}`, () => {
    expect(connectedTrace(graph, id)).toEqual(new Set(trace))
  })
}
