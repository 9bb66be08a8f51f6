import {
  ExchangeID,
  type ExchangeSymbol,
  ObservableUtils,
  type ResponseEnvelope,
  requestWithRetry,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type Stn, useStn } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent, useState } from 'react';
import { catchError, EMPTY, type Observable, switchMap, timer } from 'rxjs';
import { getHostConfig } from '../device/HostConfigManager';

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
  interval = POLL_MS,
): LeverageInfo | undefined {
  const stn = useStn();
  const [loaded, setLoaded] = useState<{ symbol: ExchangeSymbol; info: LeverageInfo }>();
  const setToken = useEffectEvent((token: LeveragedToken) =>
    setLoaded({ symbol, info: toLeverageInfo(token, symbol, stn) }),
  );
  const isToken = symbol.isLeverage && exchange === ExchangeID.QUILMOV2;

  useEffect(() => {
    if (!isToken) return undefined;
    const subscription = timer(0, interval)
      .pipe(
        switchMap(() =>
          requestWithRetry(() => fetchToken(exchange, symbol), { name: 'useLeverageInfo' }),
        ),
      )
      .subscribe(setToken);
    return () => subscription.unsubscribe();
  }, [isToken, exchange, symbol, interval]);

  return isToken && loaded?.symbol === symbol ? loaded.info : undefined;
}

/** The record of leveraged tokens that were merged into other tokens. */
export function useQueryLeverageMergeHistory(symbol: ExchangeSymbol): unknown {
  const [history, setHistory] = useState<unknown>();
  const { base, quote, isLeverage } = symbol;

  useEffect(() => {
    if (!isLeverage) return undefined;
    const fetchHistory = () =>
      ObservableUtils.get(`${getHostConfig().publicApiHost}/merge`, { symbol: `${base}_${quote}` });
    const subscription = requestWithRetry(fetchHistory, {
      name: 'leverage merge history',
      maxRetryCount: 3,
    })
      .pipe(catchError(() => EMPTY))
      .subscribe(setHistory);
    return () => subscription.unsubscribe();
  }, [isLeverage, base, quote]);

  return isLeverage ? history : undefined;
}
