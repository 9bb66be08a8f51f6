import {
  decimalText,
  ExchangeID,
  type ExchangeSymbol,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { useHourlyQuery } from '../shared/useHourlyQuery';
import { useQuery } from '../shared/useQuery';

type Pair = Pick<ExchangeSymbol, 'base' | 'quote'>;

/** Bitget's trading fee, which is the same for every user. */
const BITGET_FEE = '0.0006';

/**
 * The trading fee on the futures market, "" until it is known, and the fee with which the minimum
 * investment is calculated, 0 until then.
 */
export function useFee(
  tradeAPI: Pick<TradeAPIImpl, 'market' | 'requestSwapFee'> | undefined,
): [fee: string, calculateFee: string] {
  const market = tradeAPI?.market;
  const request = market === ExchangeID.BITGET ? undefined : tradeAPI?.requestSwapFee;
  const [swapFee] = useHourlyQuery(request, { name: 'requestSwapFee' });
  if (market === ExchangeID.BITGET) return [BITGET_FEE, BITGET_FEE];
  if (!swapFee) return ['', '0'];
  const fee = decimalText(swapFee.taker);
  return [fee, fee];
}

/** The leverages that are offered for a pair, in rising order. */
export function useSymbolLeverageConfig(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageSupportedConfig'>,
  { base, quote }: Pair,
): { leverage_ratios: number[] } | undefined {
  const [pairs] = useQuery(tradeAPI.queryLeverageSupportedConfig, {
    name: 'queryLeverageSupportedConfig',
  });
  return pairs?.[`${base}_${quote}`];
}

/** The pair's funding rate as a percent text: "" while it is loading, "--" when there is none. */
export function useFundingRateText(
  tradeAPI: Pick<TradeAPIImpl, 'queryFutureFundingRate'>,
  { base, quote }: Pair,
  market: string,
): string {
  const request = useMemo(
    () => () => tradeAPI.queryFutureFundingRate(base, quote, market),
    [tradeAPI, base, quote, market],
  );
  const [funding, loading] = useHourlyQuery(request, { name: 'queryFutureFundingRate' });
  if (loading) return '';
  if (!funding) return '--';
  const percent = SafeDecimal.mul(funding.funding_rate, 100);
  return `${percent.toSignificantDigits(6, SafeDecimal.ROUND_CEIL).toFixed()}%`;
}
