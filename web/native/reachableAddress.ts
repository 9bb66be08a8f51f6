/**
 * The operator's websites stand under ".example" names, which no browser ever finds. The page's
 * server may show something in their place.
 */
export function reachableAddress(address: string): string {
  const placeholder = globalThis.kestrelvaneHost?.websitePlaceholder;
  const isSimulated =
    placeholder && URL.canParse(address) && new URL(address).hostname.endsWith('.example');
  return isSimulated ? placeholder + encodeURIComponent(address) : address;
}
