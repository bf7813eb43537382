/** The nearest multiple of a cell; from halfway on, the higher one. */
export const snap = (value: number, cell: number): number => Math.round(value / cell) * cell
