import {
  getTradeDependencyInstance,
  type LeverageConfigure,
  type LeverageConfigures,
  LogLevel,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import type { Observable } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';
import { findLeverageConfigure } from './leverageLevels';

/** What the exchange's leverage file says of a pair; nothing until it has arrived. */
export function useLeverageTable(
  /** Memoized; nothing for exchanges without such a file. */
  request: (() => Observable<LeverageConfigures>) | undefined,
  base: string,
  quote: string,
  /** Names the reader in the log. */
  reader: string,
  /** 0: until the file arrives. */
  maxRetryCount = 0,
): LeverageConfigure | undefined {
  const [table, setTable] = useState<{ request: unknown; content: LeverageConfigures }>();

  useEffect(() => {
    if (!request) return undefined;
    const log = (text: string) =>
      getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, reader, `${reader} ${text}`);
    const reading = requestWithRetry(request, {
      name: `${reader}_leverage`,
      maxRetryCount,
    }).subscribe({
      next: (content) => {
        setTable({ request, content });
        if (!findLeverageConfigure(content.leverage_levels, base, quote)) {
          log(`leverage_configs.json not get symbol: ${base}/${quote}`);
        }
      },
      error: (error) =>
        log(`leverage_configs.json not get: ${ErrorUtils.transErrorToString(error)}`),
    });
    return () => reading.unsubscribe();
  }, [request, base, quote, reader, maxRetryCount]);

  if (!request || table?.request !== request) return undefined;
  return findLeverageConfigure(table.content.leverage_levels, base, quote);
}
