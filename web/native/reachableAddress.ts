/**
 * The operator's websites stand under ".example" names, which no browser ever finds. The local
 * services show something in their place.
 */
export function reachableAddress(address: string): string {
  const isPlayed =
    globalThis.kestrelvaneHost &&
    URL.canParse(address) &&
    new URL(address).hostname.endsWith('.example');
  return isPlayed ? `/website/page?address=${encodeURIComponent(address)}` : address;
}
