import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { useEverySecond } from '../../card/cardClock';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { ProgressPanel } from '../../card/ProgressPanel';
import { gridProgress } from './gridProgress';
import { isBeyondLimit } from './openPositionLimit';
import { StuckRow } from './StuckRow';
import { checkStuck, INITIAL_WATCH, updateWatch } from './stuckWatch';

interface GridOrderProgressViewProps extends Pick<OrderCardProps, 'tradeApi'> {
  order: ExchangeOrder;
  /** The height of a warning above the card's header. This view doesn't cover it. */
  extraTipHeight?: number;
  symbolInfo?: ExchangeSymbol;
  tickerLatest?: string;
  onCancelClick?: OrderCardProps['onOrderCancel'];
}

/**
 * Covers the card of a grid bot while the bot opens or closes. Offers to stop a bot that is stuck.
 */
export const GridOrderProgressView = ({
  order,
  extraTipHeight,
  symbolInfo,
  tickerLatest,
  onCancelClick,
  tradeApi,
}: GridOrderProgressViewProps) => {
  const $st = useStr();

  const [lastWatch, setWatch] = useState(INITIAL_WATCH);
  const watch = updateWatch(lastWatch, order, Date.now());
  if (watch !== lastWatch) setWatch(watch);
  useEverySecond((now) => {
    const checked = checkStuck(watch, now);
    // Sets the state only if it has changed. Otherwise React may collect an update every second
    // until the card renders again, which may be hours later.
    if (checked !== watch) setWatch(checked);
  });

  const [wasBeyondLimit, setBeyondLimit] = useState(false);
  const beyondLimit = isBeyondLimit(order, symbolInfo, tickerLatest) ?? wasBeyondLimit;
  if (beyondLimit !== wasBeyondLimit) setBeyondLimit(beyondLimit);

  const progress = gridProgress(order, symbolInfo, $st);
  if (!progress) return null;

  const resetStuck = () =>
    setWatch((current) => ({ ...current, isOpeningStuck: false, isClosingStuck: false }));
  return (
    <ProgressPanel progress={progress} extraTipHeight={extraTipHeight}>
      {(beyondLimit || watch.isOpeningStuck || watch.isClosingStuck) && (
        <StuckRow
          order={order}
          tradeApi={tradeApi}
          text={$st(
            beyondLimit
              ? 'grid_order_stuck_by_exceed_limit_price'
              : 'grid_order_stuck_button_progress_order_cancel',
          )}
          onStop={(bot, convertIntoEarnCoin) => {
            if (!beyondLimit) resetStuck();
            onCancelClick?.(bot, convertIntoEarnCoin);
          }}
        />
      )}
    </ProgressPanel>
  );
};
