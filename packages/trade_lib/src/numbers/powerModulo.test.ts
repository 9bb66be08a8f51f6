/*
 * Compares `powerModulo` with the built-in operators for small exponents, where the full power is
 * still cheap to compute.
 */
import { expect, it } from 'vitest';
import { powerModulo } from './powerModulo';

it('agrees with plain arithmetic, whatever the modulus', () => {
  const numbers = Array.from({ length: 18 }, (_, index) => BigInt(index));
  // Powers of two and their neighbours change the digit count that sizes the estimate; modulo 1,
  // even exponent 0 must give 0.
  const moduli = [1n, 2n, 15n, 16n, 17n, 255n, 256n, 2n ** 64n - 1n, 2n ** 64n, 2n ** 64n + 13n];
  for (const modulus of moduli) {
    const bases = [...numbers, modulus - 1n, modulus, modulus + 1n, modulus ** 3n - 1n];
    for (const base of bases) {
      const powers = numbers.map((exponent) => powerModulo(base, exponent, modulus));
      expect(powers).toEqual(numbers.map((exponent) => base ** exponent % modulus));
    }
  }
});
