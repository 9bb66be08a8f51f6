import {
  type ExchangeOrder,
  ExchangeOrderSide,
  NumberCommonUtils,
  SafeDecimal,
  type TWAPOrder,
} from '@kestrelvane/trade_lib';
import { percentOf } from '../../cardFrame/cardTexts';

/**
 * A TWAP bot that buys counts what it spends in the quote coin and what it gets in the base coin;
 * one that sells the other way round.
 */
export const twapFigures = (order: ExchangeOrder, plan: TWAPOrder) => {
  const { side, investment, traded, traded_count, totalVolume, totalTimes } = plan;
  const { baseDisplay, quote } = order;
  const isBuying = side === ExchangeOrderSide.buy;
  const [quotes, bases] = isBuying ? [investment, traded] : [traded, investment];
  const times = totalTimes || 1;
  return {
    isBuying,
    spentCoin: isBuying ? quote : baseDisplay,
    gotCoin: isBuying ? baseDisplay : quote,
    /** Nothing until the first slice. */
    averagePrice: traded > 0 && investment > 0 ? SafeDecimal.div(quotes, bases) : undefined,
    completed: NumberCommonUtils.formatterDecimalToStr(percentOf(traded_count, times), 2),
    slice: SafeDecimal.div(totalVolume, times),
  };
};
