/*
 * Finds a pair's entry in the exchange's leverage file and reads from it the largest position for
 * a chosen leverage. The second hook builds on the first, which holds its request back until both
 * coins and an API are given.
 */
import { type FutureAPIImp, type LeverageConfigure, SafeDecimal } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { maxPositionAt } from './leverageLevels';
import { useLeverageTable } from './useLeverageTable';

export type LeverageSource = Pick<FutureAPIImp, 'requestLeverageConfigures'>;

export function useLeverageConfigure(
  base: string | undefined,
  quote: string | undefined,
  futureAPI: LeverageSource | undefined,
): LeverageConfigure | undefined {
  const isPair = Boolean(base && quote);
  const request = useMemo(
    () => (isPair && futureAPI ? () => futureAPI.requestLeverageConfigures() : undefined),
    [isPair, futureAPI],
  );
  // The loading flag is dropped here, so callers get the same `undefined` for a file that is still
  // on its way and for a pair that the file lacks.
  const [configure] = useLeverageTable(request, base ?? '', quote ?? '', {
    reader: 'FutureManualProcessor',
    name: 'requestLeverageConfigures',
  });
  return configure;
}

/**
 * The exchange's maximum for the value of a position with this leverage, in quote coins; "0" for no
 * maximum.
 */
export function useMaxPositionForSymbol(
  base: string,
  quote: string,
  leverage: number,
  futureAPI: LeverageSource | undefined,
): string {
  const configure = useLeverageConfigure(base, quote, futureAPI);
  return new SafeDecimal(maxPositionAt(configure?.max_position_levels, leverage)).toFixed();
}
