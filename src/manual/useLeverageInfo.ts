import {
  ExchangeID,
  type ExchangeSymbol,
  ObservableUtils,
  type ResponseEnvelope,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type Stn, useStn } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { Observable } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';
import { usePageQuery } from '../navigation/usePageQuery';

type Decimal = number | string;

/** A leveraged token as the broker sends it: a basket of perpetual contracts and USDT. */
interface LeveragedToken {
  mark: Decimal;
  perpetual: Decimal;
  usdt: Decimal;
  /** The amount that all users together can still buy, in USDT. */
  quota: Decimal;
  /** The largest amount that one user can hold, in USDT. */
  accountQuota: Decimal;
}

interface LeverageInfo extends LeveragedToken {
  // These are texts for a screen. This app's forms need only the quotas.
  perpetual: string;
  usdt: string;
  basketValue: string;
  currentLeverage: string;
}

const POLL_MS = 60_000;
const JSON_HEADERS = { 'Content-Type': 'application/json;charset=UTF-8' };

/**
 * Fetches a leveraged token. Leaves out the facts about the device that the app adds to most
 * requests, because the broker service takes no query parameters.
 */
const fetchToken = (
  exchange: string,
  { base, quote }: ExchangeSymbol,
): Observable<LeveragedToken> =>
  ObservableUtils.resolveResponse(
    ObservableUtils.createPostRequestObservable(
      `${getHostConfig().tradeRPCHost}/broker/leveraged_token`,
      JSON_HEADERS,
      JSON.stringify({ exchange, base, quote }),
      (response: ResponseEnvelope<LeveragedToken>) => response,
      { mayBeSentTwice: true },
    ),
  );

function toLeverageInfo(
  token: LeveragedToken,
  { precision }: ExchangeSymbol,
  stn: Stn,
): LeverageInfo {
  const contracts = SafeDecimal.mul(token.mark, token.perpetual);
  const basketValue = contracts.plus(token.usdt).toFixed(precision);
  return {
    ...token,
    basketValue,
    currentLeverage: SafeDecimal.abs(contracts).div(basketValue).toFixed(1),
    perpetual: stn(token.perpetual),
    usdt: new SafeDecimal(token.usdt).toFixed(precision),
  };
}

/**
 * The quotas and the basket of a leveraged token, polled every minute. Undefined for pairs without
 * such a token.
 */
export function useLeverageInfo(
  exchange: string,
  symbol: ExchangeSymbol,
  pollMs = POLL_MS,
): LeverageInfo | undefined {
  const stn = useStn();
  const isToken = symbol.isLeverage && exchange === ExchangeID.QUILMOV2;
  const token = usePageQuery(
    [exchange, symbol.base, symbol.quote].join(),
    isToken ? () => fetchToken(exchange, symbol) : undefined,
    { name: 'useLeverageInfo', pollMs },
  );
  return useMemo(() => token && toLeverageInfo(token, symbol, stn), [token, symbol, stn]);
}

/** The record of leveraged tokens that were merged into others. No page of this app shows it. */
export function useQueryLeverageMergeHistory({ base, quote, isLeverage }: ExchangeSymbol): unknown {
  const symbol = `${base}_${quote}`;
  return usePageQuery(
    symbol,
    isLeverage
      ? () => ObservableUtils.get(`${getHostConfig().publicApiHost}/merge`, { symbol })
      : undefined,
    { name: 'leverage merge history', maxRetryCount: 3 },
  );
}
