/**
 * Addresses reach the app from files and messages of others. In a browser some schemes would run as
 * part of the app itself; the system may open every other one.
 */
const SCRIPT_SCHEMES = ['javascript', 'data', 'vbscript', 'blob'];

/** Browsers skip spaces and control characters in and before the scheme, so it is read without them. */
const schemeOf = (url: string): string =>
  // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what a browser skips
  /^([a-z][a-z0-9+.-]*):/i.exec(url.replace(/[\u0000-\u0020]/g, ''))?.[1]?.toLowerCase() ?? '';

export const isWebAddress = (url: string): boolean => ['http', 'https'].includes(schemeOf(url));

export const isSafeForSystem = (url: string): boolean => !SCRIPT_SCHEMES.includes(schemeOf(url));
