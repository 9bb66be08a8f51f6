/** Refusal codes of the bot service. Clients have a message for most of them. */
export const refusal = {
  alreadyStopped: -8,
  marginOfStoppedBot: -13,
  marginPending: -14,
  marginTooSmall: -15,
  badParams: -35,
  tooManyRows: -36,
  tooManyGrids: -45,
  tooManyBots: -46,
  tooManyBotsOfUser: -47,
  unlistedPair: -100,
  transferPending: -20002,
  tooMuch: -30004,
  arbitrageTooLarge: -60003,
  basketTooLarge: -60006,
  invalidFields: -99003,
} as const;

/**
 * Refusal codes that depend on the route: the newer routes under "/orders/" use other codes for the
 * same reasons.
 */
export const refusalByPath = {
  '/order/': { maintained: -49, forbidden: -50, tokenCountry: -98, botCountry: -99 },
  '/orders/': { maintained: -50004, forbidden: -50005, tokenCountry: -99070, botCountry: -99080 },
} as const;

export type PathFamily = keyof typeof refusalByPath;
