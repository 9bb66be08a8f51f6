import { SafeDecimal, type SmartTradeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { fractionAsPercent } from '../../kit/text/numberTexts';
import { useCard } from './CardContext';
import { CardFigure, CardGap } from './CardRow';
import { pairPriceText } from './cardTexts';

/**
 * Whether the price has reached the bot's trigger price. From then on, the bot sells as soon as the
 * price has fallen far enough from its highest value.
 */
export const hasTrailingStarted = ({ recordHighPrice, trigger }: SmartTradeOrder): boolean =>
  recordHighPrice !== undefined && recordHighPrice >= trigger;

export const TrailingPercent = ({ fraction }: { fraction: number }) => (
  <CardFigure
    title={useStr()('trailing_stop_limit_order_trailing_percent')}
    value={`-${fractionAsPercent(fraction)}`}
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
  /** Whether the bot has begun to watch for a fall of the price, at which it sells. */
  isDue: boolean;
}

/**
 * The price at which the bot has sold its coins. For a running bot, the price at which it would
 * sell them if the price began to fall now.
 */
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
