/** Converts "fetchOHLCVData" to "fetch_ohlcv_data". A name in capitals stays unchanged. */
export function unCamelCase(text: string): string {
  if (/^[A-Z\d_]+$/.test(text)) return text;
  return text
    .replace(/([a-z\d])([A-Z])/g, '$1_$2')
    .replace(/([A-Z\d])([A-Z\d][a-z])/g, '$1_$2')
    .toLowerCase();
}

export function capitalize(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}
