/*
 * Only hex colours tint the picture, whatever their case, spaces or missing hash; other text and
 * null give the plain pair.
 */
import { expect, test } from 'vitest'
import { pictureTint } from './pictureTint'

test('a picture takes the colour of its interview, where that has one', () => {
  const tints = ['#3d6fb5', ' 3D6FB5', 'rgb(1, 2, 3)', '', null].map(pictureTint)
  const blue = { fill: '#d4dfef', ring: '#93a5be' }
  const plain = { fill: '#f0ece4', ring: '#d9d2c5' }
  expect(tints).toEqual([blue, blue, plain, plain, plain])
})
