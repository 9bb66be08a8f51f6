import type { NativeMarket } from 'react-native';

let list: Promise<NativeMarket[]> | undefined;

/** A phone carries its market database with it; here the page's server may have the list. */
async function load(): Promise<NativeMarket[]> {
  const address = globalThis.kestrelvaneHost?.marketList;
  if (!address) return [];
  const answer = await fetch(address);
  if (!answer.ok) throw new Error(`No market list: ${answer.status}`);
  return answer.json();
}

function readMarkets(): Promise<NativeMarket[]> {
  list ??= load().catch((failure) => {
    // The next question asks the server again.
    list = undefined;
    throw failure;
  });
  return list;
}

export async function queryExchange(): Promise<string[]> {
  return [...new Set((await readMarkets()).map(({ exchange }) => exchange))];
}

/** Finds "BITCOIN" as well as "BTC", from their first letters on. An empty text means any. */
export async function searchMarket(base: string, quote: string, exchange: string) {
  return (await readMarkets()).filter(
    (market) =>
      (market.base.startsWith(base) || market.fullName.toUpperCase().startsWith(base)) &&
      market.quote.startsWith(quote) &&
      (!exchange || market.exchange === exchange),
  );
}
