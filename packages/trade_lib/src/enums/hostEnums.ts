type ValueOf<T> = T[keyof T];

/** This app is `KV`. The other two are the operator's own editions of the trading screens. */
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

/** Which accounts of a key a call refers to. */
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
