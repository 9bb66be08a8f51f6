import { SafeDecimal, type SmartTradeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useCard } from './CardContext';
import { CardFigure, CardGap } from './CardRow';
import { pairPriceText, shareText } from './cardTexts';

/** What the cards of bots that sell after a high tell of it. */

/** The sale follows the price from its trigger on. */
export const hasTrailingStarted = ({ recordHighPrice, trigger }: SmartTradeOrder): boolean =>
  recordHighPrice !== undefined && recordHighPrice >= trigger;

export const TrailingPercent = ({ share }: { share: number }) => (
  <CardFigure
    title={useStr()('trailing_stop_limit_order_trailing_percent')}
    value={`-${shareText(share)}`}
    isAtEnd
  />
);

export const HighestPrice = ({ trade }: { trade: SmartTradeOrder }) => {
  const { exchangeOrder, symbolInfo } = useCard();
  return (
    <CardFigure
      title={useStr()('trailing_stop_highest_touch_price')}
      value={pairPriceText(trade.recordHighPrice, symbolInfo)}
      unit={exchangeOrder.quote.toUpperCase()}
    />
  );
};

interface SalePriceProps {
  trade: SmartTradeOrder;
  /** The bot would sell at the next fall. */
  isDue: boolean;
}

/** The price that the bot has sold at, or would sell at if the price fell from its high now. */
export const SalePrice = ({ trade, isDue }: SalePriceProps) => {
  const $st = useStr();
  const { exchangeOrder, symbolInfo } = useCard();
  const { recordHighPrice: high, trailingPercentage, sellPrice } = trade;
  const unit = exchangeOrder.quote.toUpperCase();
  if (!exchangeOrder.isRunning) {
    return (
      <CardFigure
        title={$st('smart_trade_average_selling_price')}
        value={pairPriceText(sellPrice, symbolInfo)}
        unit={unit}
        isAtEnd
      />
    );
  }
  if (!isDue) return <CardGap />;
  const estimate =
    high === undefined ? undefined : SafeDecimal.mul(high, SafeDecimal.sub(1, trailingPercentage));
  return (
    <CardFigure
      title={$st('smart_trade_average_pre_selling_price')}
      value={pairPriceText(estimate, symbolInfo)}
      unit={unit}
      isAtEnd
    />
  );
};
