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

const SECONDS_OF_A_WEEK = 604800;

/** What a plan spends in a week; nothing without an investment. */
function getInvestPerWeek(
  interval: number,
  investPerTime: number,
  decimals: number,
): number | undefined {
  if (!investPerTime || !(interval > 0)) return undefined;
  const perWeek = new SafeDecimal(investPerTime).mul(SECONDS_OF_A_WEEK).div(interval);
  return NumberCommonUtils.formatterDecimal(perWeek, decimals).toNumber();
}

/** The message of the first check that fails. A plan must be able to run for a week. */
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
  // One purchase is more than a week's share when the interval is a month.
  if (investPerTime > balance) return $st('trading_aip_usdt_not_enough');
  return undefined;
}

const read = (text: string, decimals: number) =>
  NumberCommonUtils.formatterDecimal(text, decimals).toNumber();

const useInvestPerWeek = (interval: number, investText: string, decimals: number): number =>
  getInvestPerWeek(interval, read(investText, decimals), decimals) ?? 0;

const useMinCost = (limits: AipLimits | undefined, decimals: number): number =>
  NumberCommonUtils.formatterDecimal(
    limits?.cost?.min,
    decimals,
    SafeDecimal.ROUND_CEIL,
  ).toNumber();

/** The message under the form: none for an empty field. */
function useError(
  investText: string,
  interval: number,
  minCost: number,
  balance: number,
  decimals: number,
  $st: Str,
): string | undefined {
  const investPerTime = read(investText, decimals);
  if (!investPerTime) return '';
  return checkCreateOrder(investPerTime, interval, minCost, balance, decimals, $st);
}

/**
 * How small the purchases and sales of a timed bot may be. It is asked until it is known: a lost
 * connection must not pass for a pair without limits.
 */
function useLimitData(
  tradeAPI: Pick<TradeAPIImpl, 'queryAipLimit'>,
  market: string,
  symbol: ExchangeSymbol | undefined,
): QueryState<AipLimits | undefined> {
  const question = useMemo(
    () => symbol && (() => tradeAPI.queryAipLimit(symbol, market)),
    [tradeAPI, market, symbol],
  );
  return useQuery(question, { maxRetryCount: 0 });
}

/** What such a plan would have earned. */
function useDCABackTest(
  tradeAPI: Pick<TradeAPIImpl, 'queryAipBackTest'>,
  base: string,
  quote: string,
  market: string,
): QueryState<unknown> {
  const question = useMemo(
    () => () => tradeAPI.queryAipBackTest(base, quote, market),
    [tradeAPI, base, quote, market],
  );
  return useQuery(question);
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
