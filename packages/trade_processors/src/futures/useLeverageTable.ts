import {
  getTradeDependencyInstance,
  type LeverageConfigure,
  type LeverageConfigures,
  LogLevel,
} from '@kestrelvane/trade_lib';
import { useEffect } from 'react';
import type { Observable } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';
import { useQuery } from '../shared/useQuery';
import { findLeverageConfigure } from './leverageLevels';

interface LeverageReader {
  /** Who reads, and by which request, for the log. */
  reader: string;
  name: string;
  /** 0: until the file arrives. */
  maxRetryCount: number;
}

/** What the exchange's leverage file says of a pair; nothing until it has arrived. */
export function useLeverageTable(
  /** Memoized; nothing for exchanges without such a file. */
  request: (() => Observable<LeverageConfigures>) | undefined,
  base: string,
  quote: string,
  { reader, ...retry }: LeverageReader,
): LeverageConfigure | undefined {
  const [table, , error] = useQuery(request, retry);
  const configure = findLeverageConfigure(table?.leverage_levels, base, quote);

  let problem = '';
  if (error) problem = `: ${ErrorUtils.transErrorToString(error)}`;
  else if (table && !configure) problem = ` symbol: ${base}/${quote}`;
  useEffect(() => {
    if (!problem) return;
    const text = `${reader} leverage_configs.json not get${problem}`;
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, reader, text);
  }, [reader, problem]);

  return configure;
}
