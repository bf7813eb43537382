/** The colours of the focus harvest's pictures, each under its letter in their grids. */
export const PIXEL_PALETTE = {
  h: '#e8a83a', // honey
  H: '#c8871f', // its surface
  g: '#dbe7ee', // glass
  i: '#dbe7ee', // a jar's inside, which `drawJar` fills
  G: '#9fb4c2', // edge of glass
  l: '#7a5a3a', // wood
  L: '#5b4128', // dark wood
  p: '#f4efe4', // paper label
  w: '#c99a5b', // straw and light timber
  W: '#9a6f3b', // dark straw and timber
  d: '#3b2a1a', // ink
  y: '#f2c14e', // heart of a flower
  f: '#e9a4bf', // pink petal
  F: '#c9718f', // its shade
  s: '#6f8f3a', // stem
  e: '#8db15a', // leaf
  A: '#cfe1ea', // sky, from high to low
  B: '#dceaef',
  C: '#e9f1ea',
  c: '#f7f9f8', // cloud
  D: '#e2ecef', // its underside
  r: '#b5c9ad', // far hill
  R: '#9db698', // near hill
  t: '#8fa987', // foliage
  T: '#7b9576', // its shade
  n: '#a8c187', // grass
  N: '#8ea86f', // its shade
  m: '#cdbb93', // soil
  M: '#b5a37c', // its shade
  q: '#efe3c8', // plank
  Q: '#e2d3b2', // its edge
  v: '#c3a8d8', // violet petal
  V: '#9c7fb8', // its shade
  o: '#f6efe0', // white petal
  O: '#dcd0b6', // its shade
  b: '#f7e6a8', // glint
} as const

export const WORLD_COLOURS = {
  skyHigh: PIXEL_PALETTE.A,
  skyMid: PIXEL_PALETTE.B,
  skyLow: PIXEL_PALETTE.C,
  hillFar: PIXEL_PALETTE.r,
  hillNear: PIXEL_PALETTE.R,
  grass: PIXEL_PALETTE.n,
  grassDark: PIXEL_PALETTE.N,
  soil: PIXEL_PALETTE.m,
  soilDark: PIXEL_PALETTE.M,
  ink: PIXEL_PALETTE.d,
  plank: PIXEL_PALETTE.q,
  glint: PIXEL_PALETTE.b,
  wood: PIXEL_PALETTE.l,
  woodDark: PIXEL_PALETTE.L,
} as const
