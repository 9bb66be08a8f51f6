/** Whether a value passes a filter of a request. A missing filter lets all values pass. */
export const matchesFilter = (filter: unknown, value: unknown): boolean =>
  filter === undefined || filter === null || filter === value;
