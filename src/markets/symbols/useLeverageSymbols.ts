/*
 * Turns an exchange's leverage settings into a list of pairs, each with the highest leverage it
 * offers. The hook picks one of the user's stored keys, asks the data provider of that key for the
 * settings and passes the answer through `readPairs`, which drops the pairs without ratios and
 * splits the remaining names. The request runs through `usePageQuery`, so callers must cope with
 * undefined as well as a list.
 */
import { ExchangeID, type LeverageConfig } from '@kestrelvane/trade_lib';
import { map } from 'rxjs';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { ExchangeDataProvider } from '../ExchangeDataProvider';

/** A pair that can be traded with borrowed funds. */
export interface LeverageSymbol {
  base: string;
  quote: string;
  maxLeverage: number;
}

/** Leaves out pairs without any leverage, which no leveraged bot can trade. */
const readPairs = (config: LeverageConfig): LeverageSymbol[] =>
  Object.entries(config)
    .filter(([, { leverage_ratios }]) => leverage_ratios?.length)
    .map(([pair, { leverage_ratios }]) => {
      // The name is split at the underscore: "BTC_USDT" gives base "BTC" and quote "USDT". The
      // defaults keep both fields strings when a part is absent, and anything after a second
      // underscore is dropped.
      const [base = '', quote = ''] = pair.split('_');
      // The ratios are converted to numbers before they are compared, so "10" counts as more than
      // "5". The filter above must stay in front of this step: `Math.max` without arguments
      // returns -Infinity. A single ratio that isn't numeric turns the whole result into NaN.
      return { base, quote, maxLeverage: Math.max(...leverage_ratios.map(Number)) };
    });

export function useLeverageSymbols(): LeverageSymbol[] | undefined {
  const { keyInfos } = useKeyInfoList();
  // Takes the first stored key of this exchange; further keys of the same exchange play no part in
  // the result.
  const key = keyInfos.find(({ exchange }) => exchange === ExchangeID.QUILMOV2);
  // Without a key, the second argument is undefined instead of a function. With one, the provider
  // is looked up inside the function, so not before `usePageQuery` calls it.
  return usePageQuery(
    key?.key_id ?? '',
    key &&
      (() =>
        ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key)
          .api.queryLeverageSupportedConfig()
          .pipe(map(readPairs))),
    { name: 'useLeverageSymbols' },
  );
}
