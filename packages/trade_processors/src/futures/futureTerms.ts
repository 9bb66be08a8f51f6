import {
  ExchangeID,
  type ExchangeSymbol,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { useHourlyQuery } from '../shared/useHourlyQuery';
import { useQuery } from '../shared/useQuery';

type Pair = Pick<ExchangeSymbol, 'base' | 'quote'>;

/** This exchange charges every user the same fee. */
const BITGET_FEE = '0.0006';

/**
 * What a trade on the futures market costs: as it is, and as a grid's profits are reckoned. It is
 * asked for until it comes: a lost connection must not pass for free trades.
 */
export function useFee(
  tradeAPI: Pick<TradeAPIImpl, 'market' | 'requestSwapFee'> | undefined,
): [fee: string, calculateFee: string] {
  const market = tradeAPI?.market;
  const question = market === ExchangeID.BITGET ? undefined : tradeAPI?.requestSwapFee;
  const [answer] = useQuery(question, { name: 'requestSwapFee', maxRetryCount: 0 });
  if (market === ExchangeID.BITGET) return [BITGET_FEE, BITGET_FEE];
  if (!answer) return ['', '0'];
  const fee = new SafeDecimal(answer.taker).toFixed();
  return [fee, market === ExchangeID.BYBIT ? '0' : fee];
}

/** The leverages that are offered for a pair, in rising order. */
export function useSymbolLeverageConfig(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageSupportedConfig'>,
  { base, quote }: Pair,
): { leverage_ratios: number[] } | undefined {
  const name = 'queryLeverageSupportedConfig';
  const [pairs] = useQuery(tradeAPI.queryLeverageSupportedConfig, { name, maxRetryCount: 0 });
  return pairs?.[`${base}_${quote}`];
}

/** What holding a position costs each time, as a percent text: "" until known, "--" for unknown. */
export function useFundingRateText(
  tradeAPI: Pick<TradeAPIImpl, 'queryFutureFundingRate'>,
  { base, quote }: Pair,
  market: string,
): string {
  const question = useMemo(
    () => () => tradeAPI.queryFutureFundingRate(base, quote, market),
    [tradeAPI, base, quote, market],
  );
  const name = 'queryFutureFundingRate';
  const [answer, loading] = useHourlyQuery(question, { name, maxRetryCount: 0 });
  if (loading) return '';
  if (!answer) return '--';
  const percent = SafeDecimal.mul(answer.funding_rate, 100);
  return `${percent.toSignificantDigits(6, SafeDecimal.ROUND_CEIL).toFixed()}%`;
}
