import { parseAddress } from './parseAddress';

/**
 * Replaces addresses that end in ".example", which no browser can open, by a placeholder page if
 * the page's server has one.
 */
export function reachableAddress(address: string): string {
  const placeholder = globalThis.kestrelvaneHost?.websitePlaceholder;
  const isSimulated = placeholder && parseAddress(address)?.hostname.endsWith('.example');
  return isSimulated ? placeholder + encodeURIComponent(address) : address;
}
