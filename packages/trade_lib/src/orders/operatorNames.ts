import { ExchangeID } from '../exchanges/ExchangeID';
import { parseDisplay } from '../pairs/display';
import { loadTradeExchangeInfo } from './tradeExchangeInfo';

/** The name under which the operator's own exchange shows the base of a pair. */
export function operatorBaseDisplay(base: string, quote: string): string {
  const { futureTag } = loadTradeExchangeInfo(ExchangeID.QUILMOV2);
  return parseDisplay(base, quote, ExchangeID.QUILMOV2, futureTag).baseDisplay;
}
