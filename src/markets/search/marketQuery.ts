/** What the phone's market search is asked for; an empty text stands for anything. */
interface MarketQuery {
  base: string;
  quote: string;
  exchange: string;
}

/** Reads "eth usdt binance", "ETH/USDT" or "eth:usdt". Nothing for a text without any sign. */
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
