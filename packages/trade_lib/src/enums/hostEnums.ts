type ValueOf<T> = T[keyof T];

/** The editions of the app. This one is `KV`; the operator publishes the other two itself. */
export const PRODUCT_TYPE = {
  KV: 'Kestrelvane',
  QUILMO: 'Quilmo',
  QUILMO_LITE: 'QuilmoLite',
} as const;
export type PRODUCT_TYPE = ValueOf<typeof PRODUCT_TYPE>;

export enum LogLevel {
  LEVEL_ALL = 0,
  // biome-ignore lint/suspicious/noDuplicateEnumValues: two names for "everything"
  LEVEL_VERBOSE = 0,
  LEVEL_DEBUG = 1,
  LEVEL_INFO = 2,
  LEVEL_WARNING = 3,
  LEVEL_ERROR = 4,
  LEVEL_FATAL = 5,
  LEVEL_NONE = 6,
}

/** Which accounts of an exchange key a request is about. */
export const ApiKeyFutureType = {
  SPOT: 0,
  SWAP: 1,
  WHOLE: 2,
} as const;
export type ApiKeyFutureType = ValueOf<typeof ApiKeyFutureType>;

export const AppState = {
  enterToForeground: 'enterToForeground',
  backToBackground: 'backToBackground',
} as const;
export type AppState = ValueOf<typeof AppState>;
