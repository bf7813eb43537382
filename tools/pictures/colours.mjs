/** One letter a colour, the same in every picture. Each can be seen on white paper and on dark. */
export const COLOURS = {
  K: '#46574f', // outline
  G: '#93b39b', // shell, its shade and its light
  g: '#6f9079',
  h: '#c3d8c4',
  d: '#567360', // a button, and its foot
  k: '#42594b',
  S: '#2c3a3b', // screen
  E: '#f7e9b4', // what glows on it
  C: '#f3ead6', // paper and card, with their shade
  c: '#d9c7a4',
  P: '#6d8a91', // metal and cloth, near and far
  p: '#4d666d',
  O: '#d1875c', // boots, lips, the one warm colour
  o: '#9c5b3d',
  L: '#8fb05f', // leaves
  l: '#5f8146',
  Y: '#ecc14f', // honey
  y: '#c08a2f',
  N: '#5b4431', // stripes and coffee
  W: '#e9f1f0', // wings and steam
  w: '#b4c9cc',
  R: '#c65f50', // a mistake
  B: '#8a7a9c', // a book's cloth
  b: '#685a7a',
  A: '#a7b5ab', // clouds
  a: '#8c9c92',
}
