import { NumberCommonUtils, unsignedPercent } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { annualizedHandle } from '../../card/annualizedReturn';
import { useNow } from '../../card/cardClock';
import { cardColumns } from '../../card/cardColumns';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import { LABEL_LINE, OrderItemWithBadge } from '../../card/OrderItemWithBadge';
import type { WrappedCardProps } from '../../card/OrderProfitProps';

const Figure = ({ color, children }: { color: string; children: string }) => (
  <OrderCardText fontFamily="medium" fontSize={14} lineHeight={20} color={color}>
    {children}
  </OrderCardText>
);

interface ProfitColumnProps {
  title: string;
  coin: string;
  amount: number;
  percent: number;
  isKnown: boolean;
  color: string;
}

/**
 * A profit and its percentage, which gets the sign of the profit. Memoised, because the yearly
 * returns beside it change every second.
 */
const ProfitColumn = memo(function ProfitColumn({
  title,
  coin,
  amount,
  percent,
  isKnown,
  color,
}: ProfitColumnProps) {
  const { textFaint } = useColours();
  const sign = amount >= 0 ? '+' : '';
  return (
    <View style={[cardColumns.cell, styles.left]}>
      <OrderItemWithBadge
        title={title}
        badgeTitle={coin}
        titleColor={textFaint}
        badgeColor={textFaint}
      />
      <Figure color={color}>
        {isKnown
          ? `${sign}${NumberCommonUtils.toNormalPrice(exactFigure(amount))}`
          : UNKNOWN_FIGURE}
      </Figure>
      <Figure color={color}>
        {isKnown ? `${sign}${unsignedPercent(exactFigure(percent))}` : ''}
      </Figure>
    </View>
  );
});

interface GridProfitInfoProps {
  card: WrappedCardProps;
  /** The coin in which the bot's profits are counted. */
  profitCoin: string;
  /** When the price reached the bot's trigger price. Absent for bots without one. */
  triggerTime?: number;
}

/** The grid profit, the unrealized profit and the yearly returns of a grid bot. */
export const GridProfitInfo = ({ card, profitCoin, triggerTime }: GridProfitInfoProps) => {
  const $st = useStr();
  const { textFaint, rise, fall } = useColours();
  // `annualizedHandle` reads the time itself. This view needs the clock only to render again.
  useNow();
  const { profit, unRealizedProfit, totalProfit, isPriced } = card;
  const { isRunning, timestamp, closeTimestamp = 0, quote } = card.exchangeOrder;
  // All grids earn quote coins. Where the profit is counted in base coins, they are converted at the
  // latest price.
  const isProfitKnown = isPriced || profitCoin === quote;

  const colourOf = (amount: number, isKnown: boolean): string => {
    if (!isRunning || !isKnown) return textFaint;
    return amount >= 0 ? rise : fall;
  };
  const yearlyText = (percent: number, isKnown: boolean): string =>
    isKnown
      ? annualizedHandle(isRunning, percent, timestamp, closeTimestamp, triggerTime)
      : UNKNOWN_FIGURE;
  return (
    <View style={cardColumns.row}>
      <ProfitColumn
        title={$st('grid_pro_grid_profit')}
        coin={profitCoin}
        amount={profit}
        percent={card.profitPercent}
        isKnown={isProfitKnown}
        color={colourOf(profit, isProfitKnown)}
      />
      <ProfitColumn
        title={$st('grid_pro_unrealized_profit')}
        coin={profitCoin}
        amount={unRealizedProfit}
        percent={card.unRealizedProfitPercent}
        isKnown={isPriced}
        color={colourOf(unRealizedProfit, isPriced)}
      />
      <View style={[cardColumns.cell, styles.right]}>
        <OrderCardText fontSize={10} lineHeight={LABEL_LINE} textAlign="right" color={textFaint}>
          {$st('gird_pro_annualized_1')}
        </OrderCardText>
        <Figure color={colourOf(profit, isProfitKnown)}>
          {yearlyText(card.profitPercent, isProfitKnown)}
        </Figure>
        <Figure color={colourOf(totalProfit, isPriced)}>
          {yearlyText(card.totalProfitPercent, isPriced)}
        </Figure>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});
