type ValueOf<T> = T[keyof T];

/** The progress of a connection, a load or a request. */
export const State = {
  UNKNOWN: 0,
  ING: 1,
  DONE: 2,
  FAILED: 3,
} as const;
export type State = ValueOf<typeof State>;
