/** The service's reasons for the end of a bot that aren't errors. */
const PLAIN_ENDINGS: readonly string[] = [
  'user_cancel',
  'profit_stop',
  'loss_stop',
  'canceled',
  'closed',
  'force_liquidation',
];

export const isErrorReason = (reason: string | undefined): reason is string =>
  Boolean(reason) && !PLAIN_ENDINGS.includes(reason ?? '');
