import {
  ExchangeID,
  type ExchangeSymbol,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { useQuery } from '../shared/useQuery';

/** This exchange takes the same from everybody. */
const BITGET_FEE = '0.0006';

/** What a trade on the futures market costs: as it is, and as a grid's profits are reckoned. */
export function useFee(
  tradeAPI: Pick<TradeAPIImpl, 'market' | 'requestSwapFee'> | undefined,
): [fee: string, calculateFee: string] {
  const [fee, setFee] = useState('');
  const market = tradeAPI?.market;

  useEffect(() => {
    if (!tradeAPI || tradeAPI.market === ExchangeID.BITGET) return undefined;
    const options = { name: 'requestSwapFee', maxRetryCount: 3 };
    const query = requestWithRetry(() => tradeAPI.requestSwapFee(), options).subscribe({
      next: ({ taker }) => setFee(new SafeDecimal(taker).toFixed()),
      // Logged already: the last fee stays.
      error: () => {},
    });
    return () => query.unsubscribe();
  }, [tradeAPI]);

  if (market === ExchangeID.BITGET) return [BITGET_FEE, BITGET_FEE];
  return [fee, market === ExchangeID.BYBIT ? '0' : fee || '0'];
}

/** The leverages that are offered for a pair, in rising order. */
export function useSymbolLeverageConfig(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageSupportedConfig'>,
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
): { leverage_ratios: number[] } | undefined {
  const [pairs] = useQuery(tradeAPI.queryLeverageSupportedConfig);
  return pairs?.[`${base}_${quote}`];
}

/** What holding a position costs each time, as a percent text: "" until known, "--" for unknown. */
export function useFundingRateText(
  tradeAPI: Pick<TradeAPIImpl, 'queryFutureFundingRate'>,
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  market: string,
): string {
  const pair = `${market} ${base}_${quote}`;
  const [held, setHeld] = useState({ pair, text: '' });

  useEffect(() => {
    const query = requestWithRetry(() => tradeAPI.queryFutureFundingRate(base, quote, market), {
      name: 'queryFutureFundingRate',
    }).subscribe((answer) => {
      const percent = SafeDecimal.mul(answer?.funding_rate, 100);
      const digits = percent.toSignificantDigits(6, SafeDecimal.ROUND_CEIL).toFixed();
      setHeld({ pair: `${market} ${base}_${quote}`, text: answer ? `${digits}%` : '--' });
    });
    return () => query.unsubscribe();
  }, [tradeAPI, base, quote, market]);

  return held.pair === pair ? held.text : '';
}
