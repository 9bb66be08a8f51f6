/** Formats a number with its sign and thousands separators: 1234.5 becomes "+1,234.5". */
export const thousandthsNumber = (
  value: string | number,
  withSign = true,
  zeroText = '',
  separator = ',',
): string => {
  const number = Number.parseFloat(String(value));
  const plus = number === 0 ? zeroText : '+';
  const signUnlessNegative = withSign ? plus : '';
  const sign = number < 0 ? '-' : signUnlessNegative;
  const [whole = '', fraction] = String(Math.abs(number)).split('.');
  // Puts a separator before each group of three digits, counted from the right, but not at the
  // start: 1234567 becomes 1,234,567. The fraction was split off first, so its digits stay
  // ungrouped.
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, separator);
  return `${sign}${grouped}${fraction ? `.${fraction}` : ''}`;
};
