import {
  type ExchangeOrder,
  ExchangeOrderSide,
  fractionOf,
  NumberCommonUtils,
  SafeDecimal,
  type TWAPOrder,
} from '@kestrelvane/trade_lib';

/**
 * The values on the card of a TWAP bot. A bot that buys spends quote coins and gets base coins; a
 * bot that sells spends base coins and gets quote coins.
 */
export const twapFigures = (order: ExchangeOrder, plan: TWAPOrder) => {
  const { side, investment, traded, traded_count, totalVolume, totalTimes } = plan;
  const { baseDisplay, quote } = order;
  const isBuying = side === ExchangeOrderSide.buy;
  const [quoteAmount, baseAmount] = isBuying ? [investment, traded] : [traded, investment];
  const times = totalTimes || 1;
  return {
    isBuying,
    spentCoin: isBuying ? quote : baseDisplay,
    gotCoin: isBuying ? baseDisplay : quote,
    /** The average price of the traded slices; undefined until the first slice is traded. */
    averagePrice:
      traded > 0 && investment > 0 ? SafeDecimal.div(quoteAmount, baseAmount) : undefined,
    /** How many of the slices are traded, in per cent. */
    completed: NumberCommonUtils.formatterDecimalToStr(fractionOf(traded_count, times).mul(100), 2),
    slice: SafeDecimal.div(totalVolume, times),
  };
};
