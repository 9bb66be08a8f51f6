/** Reads a member of what may be anything: a failure, or an answer that nobody has checked yet. */
export const memberOf = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null ? Reflect.get(value, name) : undefined;
