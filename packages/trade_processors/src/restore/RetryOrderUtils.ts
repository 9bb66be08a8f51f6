import { checkGridOrderRestore } from './checkGridOrderRestore';
import { checkDCAOrderRestore, checkTWAPOrderRestore } from './planRestoreChecks';
import { queryRetryCommonParams } from './restoreParams';

/** Checks whether a bot that its service has stopped can be created again with the same parameters. */
export const RetryOrderUtils = {
  checkGridOrderRestore,
  checkDCAOrderRestore,
  checkTWAPOrderRestore,
  queryRetryCommonParams,
} as const;
