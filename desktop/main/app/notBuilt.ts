/** Stands for a handler that does not exist yet. It says so, and never pretends that something was done. */
export function notBuilt(): never {
  throw new Error('Kelpwick can’t do this yet. Nothing was changed.')
}
