/**
 * Computes `base ** exponent % modulus` for public-key cryptography. Barrett reduction needs only
 * one division: on phones a division takes a hundred times longer than a multiplication, and a
 * sign-in would freeze the screen.
 */
export function powerModulo(base: bigint, exponent: bigint, modulus: bigint): bigint {
  const bits = BigInt(modulus.toString(16).length * 8);
  const inverse = (1n << bits) / modulus;
  /**
   * Returns the remainder of `product` after division by `modulus`. The estimated quotient is at
   * most one too small, so one subtraction corrects the rest.
   */
  const reduce = (product: bigint) => {
    const rest = product - ((product * inverse) >> bits) * modulus;
    return rest < modulus ? rest : rest - modulus;
  };

  let result = 1n % modulus;
  let factor = base % modulus;
  for (let rest = exponent; rest > 0n; rest >>= 1n) {
    if (rest & 1n) result = reduce(result * factor);
    factor = reduce(factor * factor);
  }
  return result;
}
