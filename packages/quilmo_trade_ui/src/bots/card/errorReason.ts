/** Reasons to end that are no errors. */
const PLAIN_ENDINGS: readonly string[] = [
  'user_cancel',
  'profit_stop',
  'loss_stop',
  'canceled',
  'closed',
  'force_liquidation',
];

/** Whether the service's word for the end of a bot tells of an error. */
export const isErrorReason = (reason: string | undefined): reason is string =>
  Boolean(reason) && !PLAIN_ENDINGS.includes(reason ?? '');
