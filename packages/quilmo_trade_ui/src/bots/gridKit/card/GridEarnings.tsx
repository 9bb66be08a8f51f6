/*
 * Passes the profits and times of a card to `GridProfitInfoContainer`, with the same coin as the
 * label of both profits.
 */
import { useStr } from '@kestrelvane/ui_base';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { GridProfitInfoContainer } from './GridProfitInfoContainer';

interface GridEarningsProps {
  card: WrappedCardProps;
  /**
   * Without it, the profits have no coin label and are treated as earned in the quote coin.
   */
  profitCoin?: string;
  /** When the price reached the bot's trigger price. Absent for bots without one. */
  triggerTime?: number;
}

export const GridEarnings = ({ card, profitCoin, triggerTime }: GridEarningsProps) => {
  const $st = useStr();
  const { isRunning, timestamp, closeTimestamp, quote } = card.exchangeOrder;
  // For BTC/USDT, a profit coin of BTC counts as earned in base, so the grid profit needs a price.
  // USDT or undefined doesn't.
  return (
    <GridProfitInfoContainer
      leftTitle={$st('grid_pro_grid_profit')}
      leftBadgeTitle={profitCoin}
      centerTitle={$st('grid_pro_unrealized_profit')}
      centerBadgeTitle={profitCoin}
      isEarnedInBase={profitCoin !== undefined && profitCoin !== quote}
      profit={card.profit}
      profitPercent={card.profitPercent}
      unRealizedProfit={card.unRealizedProfit}
      unRealizedProfitPercent={card.unRealizedProfitPercent}
      totalProfit={card.totalProfit}
      totalProfitPercent={card.totalProfitPercent}
      timestamp={timestamp}
      closeTimestamp={closeTimestamp}
      triggerTime={triggerTime}
      isRunning={isRunning}
    />
  );
};
