const RESERVED = ['__proto__', 'constructor', 'prototype']

/** Names that mean something else to a JavaScript object: no id, and no member of a record, may be one. */
export const isReserved = (name: string): boolean => RESERVED.includes(name)
