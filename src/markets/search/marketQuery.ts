/** What to search the device's list of markets for. An empty text matches everything. */
interface MarketQuery {
  base: string;
  quote: string;
  exchange: string;
}

/** Parses "eth usdt binance", "ETH/USDT" or "eth:usdt". Returns undefined for a blank text. */
export function readMarketQuery(text: string): MarketQuery | undefined {
  const input = text.trim();
  if (!input) return undefined;
  const [base = '', quote = '', exchange = ''] = input.split(/[ /:]/).map((part) => part.trim());
  return {
    base: base.toUpperCase(),
    quote: quote.toUpperCase(),
    exchange: exchange.toLowerCase(),
  };
}
