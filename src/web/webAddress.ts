/**
 * Schemes that a browser would run as part of the app itself. Addresses come from other people's
 * files and messages, so these are never opened; the system may open all others.
 */
const SCRIPT_SCHEMES = ['javascript', 'data', 'vbscript', 'blob'];

/**
 * Returns the scheme of an address, without the spaces and control characters that browsers skip in
 * and before it.
 */
const schemeOf = (url: string): string =>
  // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what a browser skips
  /^([a-z][a-z0-9+.-]*):/i.exec(url.replace(/[\u0000-\u0020]/g, ''))?.[1]?.toLowerCase() ?? '';

export const isWebAddress = (url: string): boolean => ['http', 'https'].includes(schemeOf(url));

export const isSafeForSystem = (url: string): boolean => !SCRIPT_SCHEMES.includes(schemeOf(url));
