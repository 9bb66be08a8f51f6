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

/** A leveraged token as its broker tells it: a basket of perpetual contracts and USDT. */
interface LeveragedToken {
  mark: Decimal;
  perpetual: Decimal;
  usdt: Decimal;
  /** What all users together may still buy, in USDT. */
  quota: Decimal;
  /** What one user may hold, in USDT. */
  accountQuota: Decimal;
}

interface LeverageInfo extends LeveragedToken {
  basketValue: string;
  currentLeverage: string;
}

const POLL_MS = 60_000;
const JSON_HEADERS = { 'Content-Type': 'application/json;charset=UTF-8' };

/** The broker takes none of the parameters that all other services are given. */
const fetchToken = (
  exchange: string,
  { base, quote }: ExchangeSymbol,
): Observable<LeveragedToken> =>
  ObservableUtils.resolveResponse(
    ObservableUtils.createPostRequestObservable(
      `${getHostConfig().tradeRPCHost}/broker/leveraged_token`,
      JSON_HEADERS,
      JSON.stringify({ exchange, base, quote }),
      (answer: ResponseEnvelope<LeveragedToken>) => answer,
    ),
  );

function describe(token: LeveragedToken, { precision }: ExchangeSymbol, stn: Stn): LeverageInfo {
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

/** The quotas and the basket of a leveraged token, kept up to date; nothing for other pairs. */
export function useLeverageInfo(
  exchange: string,
  symbol: ExchangeSymbol,
  interval = POLL_MS,
): LeverageInfo | undefined {
  const stn = useStn();
  const [loaded, setLoaded] = useState<{ symbol: ExchangeSymbol; info: LeverageInfo }>();
  const showToken = useEffectEvent((token: LeveragedToken) =>
    setLoaded({ symbol, info: describe(token, symbol, stn) }),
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
      .subscribe(showToken);
    return () => subscription.unsubscribe();
  }, [isToken, exchange, symbol, interval]);

  return isToken && loaded?.symbol === symbol ? loaded.info : undefined;
}

/** Which tokens were merged into others, as the service tells it. */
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
