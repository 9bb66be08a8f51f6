import { of } from 'rxjs';
import type { ExchangeOperations } from '../context/AdapterContext';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import type { LocalAdapter } from '../context/LocalAdapter';
import { ExchangeID } from '../exchanges/ExchangeID';

type Limits = ReturnType<ExchangeOperations['getRefreshTradingLimitInfoObservable']>;

/**
 * The adapter that loads the latest trading limits of a pair from the exchange. Null unless the
 * exchange is Huobi, the only one that often changes its limits.
 */
function liveLimits({ apiKey, baseExchangeAdapterImpl }: BotAdapterContext): LocalAdapter | null {
  return apiKey.market.toLowerCase() === ExchangeID.HUOBI ? baseExchangeAdapterImpl : null;
}

export function getRefreshTradingLimitInfoObservable(
  api: BotAdapterContext,
  base: string,
  quote: string,
): Limits {
  return (
    liveLimits(api)?.getRefreshTradingLimitInfoObservable(base, quote) ??
    of({ symbol: '', base, quote, baseDisplay: base, isLeverage: false })
  );
}

export function refreshTradingLimitInfoWithSymbol(
  api: BotAdapterContext,
  base: string,
  quote: string,
): void {
  const local = liveLimits(api);
  local?.getRefreshTradingLimitInfoObservable(base, quote).subscribe({
    next: () => {
      api.symbols = local.symbols;
    },
    error: () => {},
  });
}
