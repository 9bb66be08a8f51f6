import { type ExchangeSymbol, SafeDecimal, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useQuery } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { useCallback, useMemo } from 'react';
import { fetchSRMultiAdviceGroupIndexs, useSRMultiAdviceGroupIndexs } from './presetIndices';

type ChosenCoin = Pick<ExchangeSymbol, 'base'>;

export interface CoinSection {
  name: string;
  data: ExchangeSymbol[];
}

const USDT = 'USDT';
const topCoins: readonly string[] = ['BTC', 'ETH', 'MBTC', 'METH'];

/** USDT itself, as a coin that a basket can hold. */
export const USDTSymbol: ExchangeSymbol = {
  symbol: 'USDT/USDT',
  base: USDT,
  baseDisplay: USDT,
  quote: USDT,
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 2,
  marketOrderEnable: false,
};

/** Loads the USDT pairs, the only ones that a basket can trade. Undefined until they are loaded. */
const useDollarPairs = (tradeAPI: TradeAPIImpl): readonly ExchangeSymbol[] | undefined => {
  const request = useCallback(() => tradeAPI.getRawSymbols(), [tradeAPI]);
  const [symbols] = useQuery(request, { name: 'coins of a basket' });
  return useMemo(() => symbols?.filter(({ quote }) => quote === USDT), [symbols]);
};

const filterPairs = (
  pairs: readonly ExchangeSymbol[],
  searchText: string,
  except: readonly ChosenCoin[],
): ExchangeSymbol[] => {
  const searchedName = searchText.trim().toUpperCase();
  const excludedBases = new Set(except.map(({ base }) => base));
  return pairs.filter(
    ({ base, baseDisplay }) => !excludedBases.has(base) && baseDisplay.includes(searchedName),
  );
};

const noCoins: readonly ChosenCoin[] = [];

/**
 * The spot coins that a basket can hold, in two sections: first the largest coins and USDT, then
 * all others.
 */
const useSpotSectionList = (
  tradeAPI: TradeAPIImpl,
  $st: Str,
  searchText: string,
  except = noCoins,
): CoinSection[] | undefined => {
  const pairs = useDollarPairs(tradeAPI);
  return useMemo(() => {
    if (!pairs) return undefined;
    const spot = pairs.filter(({ isLeverage }) => !isLeverage);
    const isTop = ({ base }: ExchangeSymbol) => topCoins.includes(base);
    const top = [...spot.filter(isTop), USDTSymbol];
    const others = spot.filter((pair) => !isTop(pair));
    return [
      { name: $st('top_cap_coin'), data: filterPairs(top, searchText, except) },
      { name: $st('other_coins'), data: filterPairs(others, searchText, except) },
    ].filter(({ data }) => data.length > 0);
  }, [pairs, $st, searchText, except]);
};

/** The leveraged tokens of BTC and ETH. Tokens of smaller coins move too fast for a basket. */
const useLeverageList = (
  tradeAPI: TradeAPIImpl,
  searchText: string,
  except = noCoins,
): ExchangeSymbol[] | undefined => {
  const pairs = useDollarPairs(tradeAPI);
  return useMemo(() => {
    const tokens = pairs?.filter(({ isLeverage, base }) => isLeverage && /^(BTC|ETH)/.test(base));
    return tokens && filterPairs(tokens, searchText, except);
  }, [pairs, searchText, except]);
};

/**
 * Splits a basket into equal fractions, rounded to whole per cents. The last coin takes the rest,
 * so that they add up to 1.
 */
const calculateAvgPercent = (count: number): [each: string, last: string] => {
  const each = SafeDecimal.div(1, count).toDecimalPlaces(2);
  return [each.toFixed(), SafeDecimal.sub(1, each.mul(count - 1)).toFixed()];
};

const getSymbol = (base: string, tradeAPI: TradeAPIImpl): ExchangeSymbol | undefined =>
  base === USDT ? USDTSymbol : tradeAPI.getSymbol(base, USDT);

export const SRChooseCoinTools = {
  useSpotSectionList,
  useLeverageList,
  calculateAvgPercent,
  useSRMultiAdviceGroupIndexs,
  fetchSRMultiAdviceGroupIndexs,
  getSymbol,
} as const;
