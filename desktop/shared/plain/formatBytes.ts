/** "1023 B", "2 KB", "1.0 MB", "15 MB", "1.00 GB": a small number gets more decimals. */
export function formatBytes(bytes: number): string {
  if (!Number.isFinite(bytes) || bytes < 0) return '0 KB'
  if (bytes < 1024) return `${bytes} B`
  if (bytes < 1024 ** 2) return `${Math.round(bytes / 1024)} KB`
  const megabytes = bytes / 1024 ** 2
  if (megabytes < 1024) return `${rounded(megabytes, megabytes < 10 ? 1 : 0)} MB`
  const gigabytes = megabytes / 1024
  return `${rounded(gigabytes, gigabytes < 10 ? 2 : 1)} GB`
}

/** Halves go up. */
function rounded(value: number, decimals: number): string {
  const factor = 10 ** decimals
  return (Math.round(value * factor) / factor).toFixed(decimals)
}
