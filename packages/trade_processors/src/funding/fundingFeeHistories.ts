import { ExchangeOrderType, SafeDecimal } from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import { filter, identity, map, type Observable, take } from 'rxjs';
import {
  CMFundingRatePublish$,
  type FundingFeeRateHistory,
  FundingRatePublish$,
} from '../quotations/fundingRates';
import { fundingPercent, useFundingRateCountDown } from './fundingRate';

const FUNDINGS_A_YEAR = 3 * 365;

/** An index with a swap, but without a coin that an arbitrage bot could hold. */
const COINLESS_INDEX = 'DEFI';

const averages = ['average_1day', 'average_7days', 'average_30days', 'average_180days'] as const;

function withAverages(
  entry: FundingFeeRateHistory,
  change: (average: SafeDecimal) => SafeDecimal,
): FundingFeeRateHistory {
  const changed = { ...entry };
  for (const name of averages) {
    const average = entry[name];
    if (average) changed[name] = change(new SafeDecimal(average)).toFixed();
  }
  return changed;
}

/** The funding fees of all pairs as yearly rates, emitted whenever they are loaded. */
export const getFundingFeeRateHistoriesOb = (
  isCoinMargined: boolean,
): Observable<FundingFeeRateHistory[]> =>
  (isCoinMargined ? CMFundingRatePublish$ : FundingRatePublish$).pipe(
    filter((entries) => entries.length > 0),
    map((entries) =>
      entries
        .filter(({ base }) => base !== COINLESS_INDEX)
        .map((entry) => withAverages(entry, (average) => average.mul(FUNDINGS_A_YEAR))),
    ),
  );

/**
 * The yearly funding rates that an arbitrage bot would earn on its investment. With a leverage,
 * only the part of the investment that is in the swap earns them.
 */
export function useArbitrageFundingFeeRateHistories(
  orderType: ExchangeOrderType,
  symbol: string | undefined,
  leverage: number | string | undefined,
  isLive: boolean,
  enabled = true,
): FundingFeeRateHistory[] {
  const [entries, setEntries] = useState<FundingFeeRateHistory[]>([]);
  const isCoinMargined = orderType === ExchangeOrderType.cm_fsa;
  const isArbitrage = isCoinMargined || orderType === ExchangeOrderType.fsa;

  useEffect(() => {
    if (!isArbitrage || !enabled) return undefined;
    const subscription = getFundingFeeRateHistoriesOb(isCoinMargined)
      .pipe(isLive ? identity : take(1))
      .subscribe({ next: setEntries, error: () => setEntries([]) });
    return () => subscription.unsubscribe();
  }, [isArbitrage, isCoinMargined, isLive, enabled]);

  return useMemo(() => {
    if (!isArbitrage) return [];
    const chosen = symbol ? entries.filter((entry) => entry.symbol === symbol) : entries;
    if (!leverage) return chosen;
    const parts = new SafeDecimal(leverage).plus(1);
    return chosen.map((entry) =>
      withAverages(entry, (average) => average.mul(leverage).div(parts)),
    );
  }, [entries, isArbitrage, symbol, leverage]);
}

interface FundingPair {
  orderType: ExchangeOrderType;
  symbol: string | undefined;
  leverage?: number | string;
  enabled?: boolean;
}

/** The yearly funding rates that an arbitrage bot would earn with one pair, kept up to date. */
export function useFundingHistory({
  orderType,
  symbol,
  leverage,
  enabled,
}: FundingPair): FundingFeeRateHistory | undefined {
  const isLive = true;
  const [history] = useArbitrageFundingFeeRateHistories(
    orderType,
    symbol,
    leverage,
    isLive,
    enabled,
  );
  return symbol ? history : undefined;
}

export const useArbitrageFundingFeeRate = (
  isCoinMargined: boolean,
  symbol: string | undefined,
  leverage: number | string | undefined,
  isLive: boolean,
  enabled = true,
): FundingFeeRateHistory[] =>
  useArbitrageFundingFeeRateHistories(
    isCoinMargined ? ExchangeOrderType.cm_fsa : ExchangeOrderType.fsa,
    symbol,
    leverage,
    isLive,
    enabled,
  );

/** The last funding rate and the time until the next funding: "0.0100% / 03:12:45". */
export function useFundingText(entry: FundingFeeRateHistory | undefined): string {
  const countDown = useFundingRateCountDown(Number(entry?.next_funding_fee_time) || undefined);
  const rate = entry?.last_funding_fee_rate;
  return `${rate ? fundingPercent(rate) : '--'} / ${countDown}`;
}

export function useArbitrageFeeRateDisplay(
  isArbitrage: boolean,
  isCoinMargined: boolean,
  symbol: string | undefined,
  leverage: number | string | undefined,
  isLive: boolean,
  enabled = true,
): string {
  const arbitrageType = isCoinMargined ? ExchangeOrderType.cm_fsa : ExchangeOrderType.fsa;
  const [entry] = useArbitrageFundingFeeRateHistories(
    isArbitrage ? arbitrageType : ExchangeOrderType.limit,
    symbol,
    leverage,
    isLive,
    enabled,
  );
  return useFundingText(symbol ? entry : undefined);
}
