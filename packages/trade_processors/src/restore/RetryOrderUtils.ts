import { checkGridOrderRestore } from './checkGridOrderRestore';
import { checkDCAOrderRestore, checkTWAPOrderRestore } from './planRestoreChecks';
import { queryRetryCommonParams } from './restoreParams';

/** Whether a bot that its service has stopped could be created anew with the same parameters. */
export const RetryOrderUtils = {
  checkGridOrderRestore,
  checkDCAOrderRestore,
  checkTWAPOrderRestore,
  queryRetryCommonParams,
} as const;
