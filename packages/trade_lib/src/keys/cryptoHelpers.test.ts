/*
 * Checks the signing function against Node's own HMAC, and the random texts and name conversions
 * against fixed patterns and samples.
 */
import { createHmac } from 'node:crypto';
import { expect, it } from 'vitest';
import { hmac } from './hmac';
import { capitalize, unCamelCase } from './identifierText';
import { random32String } from './random32String';

it.each([
  ['sha256', 'base64'],
  ['SHA512', 'hex'],
  ['md5', 'binary'],
] as const)('signs with %s as %s', (hash, encoding) => {
  // The key and the message hold characters outside ASCII, so a wrong conversion to bytes would
  // show: in UTF-8, "clé" takes four bytes and "£1" three. The name "SHA512" also checks that
  // capitals are accepted.
  const expected = createHmac(hash, 'clé').update('£1').digest(encoding);
  expect(hmac('£1', 'clé', hash, encoding)).toBe(expected);
});

it('accepts the key as text or bytes, and returns bytes for an empty encoding', () => {
  const expected = createHmac('sha256', 'key').update('text').digest();
  expect(hmac('text', new TextEncoder().encode('key'))).toBe(expected.toString('base64'));
  expect(hmac('text', 'key', 'sha256', '')).toEqual(new Uint8Array(expected));
});

it('creates a new text of 32 easily readable characters each time', () => {
  const texts = Array.from({ length: 200 }, random32String);
  expect(new Set(texts).size).toBe(200);
  for (const text of texts) expect(text).toMatch(/^[A-HJKMNP-TW-Za-fh-kmnprstw-z2-8]{32}$/);
  // Each of the 48 allowed characters must occur. In 200 random texts, each occurs 133 times on
  // average, so none is missing by accident.
  expect(new Set(texts.join('')).size).toBe(48);
});

it.each([
  ['fetchOHLCVData', 'fetch_ohlcv_data'],
  ['getOrderID', 'get_order_id'],
  ['v2Api', 'v2_api'],
  ['API_KEY', 'API_KEY'],
])('converts %s to %s', (name, expected) => {
  // For "fetchOHLCVData", the first replacement gives "fetch_OHLCVData" and the second
  // "fetch_OHLCV_Data", before the text is put in lower case. "API_KEY" returns before either of
  // them.
  expect(unCamelCase(name)).toBe(expected);
});

it('leaves the empty text empty', () => {
  expect(['', 'hex'].map(capitalize)).toEqual(['', 'Hex']);
});
