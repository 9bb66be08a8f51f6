/** Whether a value passes a filter of a request. A missing or empty filter lets all values pass. */
export const matchesFilter = (filter: unknown, value: unknown): boolean =>
  !filter || filter === value;
