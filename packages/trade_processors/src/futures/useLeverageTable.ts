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
  /** Names for the log: `reader` is the tag of the entries, `name` the name of the request. */
  reader: string;
  name: string;
}

/**
 * The pair's entry in the exchange's leverage file, and whether the file is still loading. After
 * several failures it no longer counts as loading, although the requests go on: nobody should wait
 * for a file that may never come. The entry is `undefined` without the file, and for a pair that the
 * file lacks.
 */
export function useLeverageTable(
  /**
   * Loads the exchange's leverage file. The function has to be memoized; `undefined` for exchanges
   * without such a file.
   */
  request: (() => Observable<LeverageConfigures>) | undefined,
  base: string,
  quote: string,
  { reader, name }: LeverageReader,
): readonly [configure: LeverageConfigure | undefined, isLoading: boolean] {
  const [table, loading, error] = useQuery(request, { name });
  const configure = findLeverageConfigure(table?.leverage_levels, base, quote);

  let problem = '';
  if (error) problem = `: ${ErrorUtils.transErrorToString(error)}`;
  else if (table && !configure) problem = ` symbol: ${base}/${quote}`;
  useEffect(() => {
    if (!problem) return;
    const text = `${reader} leverage_configs.json not get${problem}`;
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, reader, text);
  }, [reader, problem]);

  return [configure, loading && !error];
}
