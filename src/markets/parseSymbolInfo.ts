import { ExchangeID, parseBaseDisplay } from '@kestrelvane/trade_lib';
import { ExchangeDisplay } from './ExchangeDisplay';

interface NamedPair {
  base?: string;
  quote?: string;
  exchange?: string;
}

export interface SymbolDisplayInfo extends Required<NamedPair> {
  /** The coin whose icon stands for the pair. */
  baseIcon: string;
  baseDisplay: string;
  /** Like `baseDisplay`, but with the ".SWAP" of a perpetual: for lists and titles. */
  baseName: string;
  exchangeDisplay: string;
  /** Whether the base is a leveraged token. */
  isLeverage: boolean;
  /** Whether the base is a perpetual contract. */
  isFuture: boolean;
}

const PERPETUAL = /^(.+)\.SWAP$/;
/** Leveraged tokens of the operator's exchange: "ETH3P" is 3x long, "ETH1M" is 1x short. */
const LEVERAGED_TOKEN = /^(.+)(?:[23]P|[123]M)$/;

function displayOfBase(base: string, exchange: string) {
  const [, contractBase] = PERPETUAL.exec(base) ?? [];
  if (contractBase) return { baseIcon: contractBase, baseDisplay: contractBase, isFuture: true };
  if (exchange !== ExchangeID.QUILMOV2) return undefined;
  // Name the coin as the forms and cards of orders do: the operator's HOT is Hydro, not Holo.
  const baseDisplay = parseBaseDisplay(base);
  const [, baseIcon] = LEVERAGED_TOKEN.exec(base) ?? [];
  return baseIcon ? { baseIcon, baseDisplay, isLeverage: true } : { baseDisplay };
}

export function parseSymbolInfo({
  base = '',
  quote = '',
  exchange = '',
}: NamedPair): SymbolDisplayInfo {
  const info = {
    base,
    quote,
    exchange,
    baseIcon: base,
    baseDisplay: base,
    exchangeDisplay: ExchangeDisplay.display(exchange),
    isLeverage: false,
    isFuture: false,
    ...displayOfBase(base, exchange),
  };
  return { ...info, baseName: info.isFuture ? base : info.baseDisplay };
}
