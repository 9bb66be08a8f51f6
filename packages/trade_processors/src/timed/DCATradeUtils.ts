import {
  type AipLimits,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { type QueryState, useQuery } from '../shared/useQuery';

const SECONDS_PER_WEEK = 604800;

/** How much a DCA bot spends in a week; `undefined` without an investment or an interval. */
function getInvestPerWeek(
  interval: number,
  investPerTime: number,
  decimals: number,
): number | undefined {
  const hasInterval = interval > 0;
  if (!investPerTime || !hasInterval) return undefined;
  const perWeek = new SafeDecimal(investPerTime).mul(SECONDS_PER_WEEK).div(interval);
  return NumberCommonUtils.formatterDecimal(perWeek, decimals).toNumber();
}

/**
 * Returns the user's message for the first check that fails. The balance has to be enough for the
 * purchases of a week.
 */
function checkCreateOrder(
  investPerTime: number,
  interval: number,
  minCost: number,
  balance: number,
  decimals: number,
  $st: Str,
): string | undefined {
  if (!investPerTime) return $st('aip_investment_per_volume_null');
  if (investPerTime < minCost) return $st('aip_per_volume_small_than_min_cost');
  if ((getInvestPerWeek(interval, investPerTime, decimals) ?? 0) > balance) {
    return $st('aip_balance_not_enough_to_spend_a_week');
  }
  // Checks a single purchase, too: with an interval of a month, it costs more than an average week.
  if (investPerTime > balance) return $st('trading_aip_usdt_not_enough');
  return undefined;
}

const parseFigure = (text: string, decimals: number) =>
  NumberCommonUtils.formatterDecimal(text, decimals).toNumber();

const useInvestPerWeek = (interval: number, investText: string, decimals: number): number =>
  getInvestPerWeek(interval, parseFigure(investText, decimals), decimals) ?? 0;

const useMinCost = (limits: AipLimits | undefined, decimals: number): number =>
  NumberCommonUtils.formatterDecimal(
    limits?.cost?.min,
    decimals,
    SafeDecimal.ROUND_CEIL,
  ).toNumber();

/** The error message under the form; "" while the field is empty. */
function useError(
  investText: string,
  interval: number,
  minCost: number,
  balance: number,
  decimals: number,
  $st: Str,
): string | undefined {
  const investPerTime = parseFigure(investText, decimals);
  if (!investPerTime) return '';
  return checkCreateOrder(investPerTime, interval, minCost, balance, decimals, $st);
}

/** The minimum purchase and sale of bots that trade at fixed intervals. */
function useLimitData(
  tradeAPI: Pick<TradeAPIImpl, 'queryAipLimit'>,
  market: string,
  symbol: ExchangeSymbol | undefined,
): QueryState<AipLimits | undefined> {
  const request = useMemo(
    () => symbol && (() => tradeAPI.queryAipLimit(symbol, market)),
    [tradeAPI, market, symbol],
  );
  return useQuery(request);
}

function useDCABackTest(
  tradeAPI: Pick<TradeAPIImpl, 'queryAipBackTest'>,
  base: string,
  quote: string,
  market: string,
): QueryState<unknown> {
  const request = useMemo(
    () => () => tradeAPI.queryAipBackTest(base, quote, market),
    [tradeAPI, base, quote, market],
  );
  return useQuery(request);
}

/** The checks of bots that buy a fixed amount at a fixed interval. */
export const DCATradeUtils = {
  checkCreateOrder,
  getInvestPerWeek,
  useInvestPerWeek,
  useMinCost,
  useError,
  useLimitData,
  useDCABackTest,
} as const;
