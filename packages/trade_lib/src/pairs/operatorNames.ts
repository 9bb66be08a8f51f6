import { ExchangeID } from '../exchanges/ExchangeID';
import { loadTradeExchangeInfo } from '../exchanges/tradeExchangeInfo';
import { parseDisplay } from './display';

/** The name under which the operator's own exchange shows the base of a pair. */
export function operatorBaseDisplay(base: string, quote: string): string {
  const { futureTag } = loadTradeExchangeInfo(ExchangeID.QUILMOV2);
  return parseDisplay(base, quote, ExchangeID.QUILMOV2, futureTag).baseDisplay;
}
