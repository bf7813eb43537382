/** The edge of a column's heading, by which it is made wider or narrower. */
export function ColumnResize(_props: { label: string; column: number }) {
  return null
}
