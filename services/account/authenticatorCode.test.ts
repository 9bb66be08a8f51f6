import { expect, it } from 'vitest';
import { currentCode } from './authenticatorCode';

/** The published examples of RFC 6238 for "12345678901234567890", written in Base32. */
it.each([
  [59, '287082'],
  [1111111109, '081804'],
  [1234567890, '005924'],
  [20000000000, '353130'],
])('computes the published code for second %i', (second, code) => {
  expect(currentCode('GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ', second * 1000)).toBe(code);
});
