import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { catchError, firstValueFrom } from 'rxjs';
import { withTimeout } from '../keys/withTimeout';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { compareQuotes } from '../markets/search/searchOrder';
import type { KeyInfo, TradeSelectedInfo } from '../store/AppStoreState';

/**
 * The keys that a copied bot could use: one for each exchange, the selected one first. A working
 * key replaces an expired one.
 */
function candidates(keyInfos: readonly KeyInfo[], current: KeyInfo | undefined): KeyInfo[] {
  const byExchange = new Map<string, KeyInfo>();
  if (current) byExchange.set(current.exchange, current);
  for (const keyInfo of keyInfos) {
    const known = byExchange.get(keyInfo.exchange);
    if (!known || (known.isExpired && !keyInfo.isExpired))
      byExchange.set(keyInfo.exchange, keyInfo);
  }
  const others = [...byExchange.values()].filter(({ key_id }) => key_id !== current?.key_id);
  return current ? [current, ...others] : others;
}

/** Time limit for loading the pairs of all exchanges. Short, because a spinner covers the screen. */
const TIMEOUT_MS = 8000;

/**
 * The exchange's spot pairs, or the last saved ones when it doesn't answer in time; undefined
 * without either.
 */
async function fetchSpotSymbols(
  exchange: string,
  timeoutMs: number,
): Promise<readonly ExchangeSymbol[] | undefined> {
  try {
    const provider = ExchangeDataProvider.getFakeProvider(exchange);
    return await firstValueFrom(
      withTimeout(() => provider.getExchangeSymbols(), timeoutMs).pipe(
        catchError(() => provider.getExchangeSymbolsFromLocal()),
      ),
    );
  } catch {
    return undefined;
  }
}

/**
 * The key and the pair that a copied bot can run with. Without `quote`, any quote fits. Returns
 * `current` itself when it fits, null when no key fits, and undefined when that is unknown, because
 * the pairs of an exchange can't be loaded.
 */
export async function getTradeSelectedInfoForCopyTrade(
  keyInfos: readonly KeyInfo[],
  base: string,
  quote: string | undefined,
  current: TradeSelectedInfo | undefined,
): Promise<TradeSelectedInfo | null | undefined> {
  const isWanted = (symbol: ExchangeSymbol) =>
    symbol.base === base && (!quote || symbol.quote === quote);
  if (current && isWanted(current.symbol)) return current;
  const deadline = Date.now() + TIMEOUT_MS;
  let areAllPairsKnown = true;
  // Requests one list after the other: the first exchange usually fits, and on a slow line several
  // lists at once would all be late.
  for (const keyInfo of candidates(keyInfos, current?.keyInfo)) {
    const symbols = await fetchSpotSymbols(keyInfo.exchange, Math.max(0, deadline - Date.now()));
    const [symbol] = (symbols ?? [])
      .filter(isWanted)
      .sort((one, other) => compareQuotes(one.quote, other.quote));
    if (symbol) return { keyInfo, symbol, isFuture: false };
    if (!symbols) areAllPairsKnown = false;
  }
  return areAllPairsKnown ? null : undefined;
}
