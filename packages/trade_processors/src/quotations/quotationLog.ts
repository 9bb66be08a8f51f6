import { getTradeDependencyInstance, LogLevel } from '@kestrelvane/trade_lib';

export const TAG = 'quotation';

export function logQuotation(message: string, level = LogLevel.LEVEL_INFO): void {
  getTradeDependencyInstance().log(level, TAG, message);
}

/** Logs how long a stream took to emit its first value, and why it failed. */
export function logFirstValue(name: string) {
  const requestedAt = Date.now();
  let isFirst = true;
  return {
    next: () => {
      if (isFirst) logQuotation(`${name} receive spent ${Date.now() - requestedAt}`);
      isFirst = false;
    },
    error: (failure: unknown) =>
      logQuotation(`${name} error ${JSON.stringify(failure)}`, LogLevel.LEVEL_ERROR),
  };
}
