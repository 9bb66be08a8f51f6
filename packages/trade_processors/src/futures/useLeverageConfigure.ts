import {
  createFakeFutureAPI,
  ExchangeID,
  type FutureAPIImp,
  type LeverageConfigure,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import { maxPositionAt } from './leverageLevels';
import { useLeverageTable } from './useLeverageTable';

type LeverageSource = Pick<FutureAPIImp, 'requestLeverageConfigures'>;

/** The file is the same for everybody: without a key at hand it is read all the same. */
const publicSource = (): LeverageSource => createFakeFutureAPI(ExchangeID.BINANCE);

/** What leverages and margins the exchange names for a pair. */
export function useLeverageConfigure(
  base = '',
  quote = '',
  futureAPI?: LeverageSource,
): LeverageConfigure | undefined {
  const request = useCallback(
    () => (futureAPI ?? publicSource()).requestLeverageConfigures(),
    [futureAPI],
  );
  return useLeverageTable(base ? request : undefined, base, quote, 'FutureManualProcessor', 2);
}

/** The highest value of a position at the leverage, as text; "0" for no cap. */
export function useMaxPositionForSymbol(
  base: string,
  quote: string,
  leverage: number,
  futureAPI?: LeverageSource,
): string {
  const configure = useLeverageConfigure(base, quote, futureAPI);
  return new SafeDecimal(maxPositionAt(configure?.max_position_levels, leverage)).toFixed();
}
