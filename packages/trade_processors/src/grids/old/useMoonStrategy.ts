import {
  type FormFigure,
  type GRID_TYPE,
  getLocalStorage,
  getTradeDependencyInstance,
  ObservableUtils,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { concat, defer, map, type Observable, tap } from 'rxjs';

/** The strategy for a "moon" grid, which is so wide that the price hardly ever leaves it. */
export interface MoonStrategy {
  symbol: string;
  base: string;
  quote: string;
  bottom: FormFigure;
  top: FormFigure;
  count: FormFigure;
  grid_type: GRID_TYPE;
  /**
   * Below this investment, in quote coins, the grid trades mBTC (thousandths of a bitcoin) instead
   * of BTC.
   */
  use_mcoin_limit?: FormFigure;
}

interface StrategyFile {
  moon?: Readonly<Record<string, MoonStrategy | undefined>>;
}

const builtIn: Readonly<Record<string, MoonStrategy | undefined>> = {
  'BTC/USDT': {
    symbol: 'BTC/USDT',
    base: 'BTC',
    quote: 'USDT',
    bottom: '6000',
    top: '60000',
    count: '500',
    grid_type: 'arithmetic',
    use_mcoin_limit: '3000',
  },
  'ETH/USDT': {
    symbol: 'ETH/USDT',
    base: 'ETH',
    quote: 'USDT',
    bottom: '1000',
    top: '10000',
    count: '500',
    grid_type: 'arithmetic',
  },
};

const storageKey = (pair: string) => `quilmo_strategy_param_${pair}`;

const fetchFile = (pair: string): Observable<StrategyFile | null> =>
  requestWithRetry(() =>
    defer(() =>
      ObservableUtils.createGetRequestObservable<StrategyFile | null, StrategyFile | null>(
        `${getTradeDependencyInstance().getRunTimeHost().CONFIG_HOST}/quilmo_strategy_param.json`,
        { 'Cache-Control': 'max-age=0' },
        (file) => file,
      ),
    ),
  ).pipe(tap((file) => getLocalStorage().set(storageKey(pair), JSON.stringify(file))));

/**
 * The moon strategy of a pair: first the stored or the built-in one, and then the one from the
 * server.
 */
export function useMoonStrategy(pair: string): MoonStrategy | undefined {
  const [lastStrategy, setLastStrategy] = useState<{ pair: string; strategy: MoonStrategy }>();

  useEffect(() => {
    const stored = getLocalStorage().getObject<StrategyFile | null>(storageKey(pair), null);
    const subscription = concat(
      stored.pipe(map((file) => file?.moon?.[pair] ?? builtIn[pair])),
      fetchFile(pair).pipe(map((file) => file?.moon?.[pair])),
    ).subscribe((strategy) => {
      if (strategy) setLastStrategy({ pair, strategy });
    });
    return () => subscription.unsubscribe();
  }, [pair]);

  return lastStrategy?.pair === pair ? lastStrategy.strategy : undefined;
}
