/** Anything that was thrown, as the text of a toast. */
export const formatterToString = (value: unknown): string => {
  if (typeof value === 'string') return value;
  if (!value) return 'error is undefined';
  if (typeof value !== 'object') return String(value);
  if ('message' in value && value.message) return String(value.message);
  return JSON.stringify(value);
};
