import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { OverlayView } from '../../../kit/widgets/OverlayView';
import { useEverySecond } from '../../card/cardClock';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { gridProgress } from './gridProgress';
import { isBeyondLimit } from './openPositionLimit';
import { ProgressBar } from './ProgressBar';
import { StuckRow } from './StuckRow';
import { checkStuck, freshWatch, hearRecord } from './stuckWatch';

/** The head of the card stays in sight. */
const HEAD_HEIGHT = 60;

interface GridOrderProgressViewProps extends Pick<OrderCardProps, 'tradeApi'> {
  order: ExchangeOrder;
  /** Of a warning above the card's head. */
  extraTipHeight?: number;
  symbolInfo?: ExchangeSymbol;
  tickerLatest?: string | number;
  onCancelClick?: OrderCardProps['onOrderCancel'];
}

/** Covers the card of a grid bot while it opens or closes, and offers a way out if it gets stuck. */
export const GridOrderProgressView = memo(function GridOrderProgressView({
  order,
  extraTipHeight = 0,
  symbolInfo,
  tickerLatest,
  onCancelClick,
  tradeApi,
}: GridOrderProgressViewProps) {
  const theme = useTheme();
  const $st = useStr();

  const [lastWatch, setWatch] = useState(freshWatch);
  const watch = hearRecord(lastWatch, order, Date.now());
  if (watch !== lastWatch) setWatch(watch);
  useEverySecond((now) => {
    const checked = checkStuck(watch, now);
    // React keeps every wish for a change until the card is drawn again, which may be hours later.
    if (checked !== watch) setWatch(checked);
  });

  const [wasBeyondLimit, setBeyondLimit] = useState(false);
  const beyondLimit = isBeyondLimit(order, symbolInfo, tickerLatest) ?? wasBeyondLimit;
  if (beyondLimit !== wasBeyondLimit) setBeyondLimit(beyondLimit);

  const progress = gridProgress(order, symbolInfo, $st);
  if (!progress) return null;

  const forgetStuck = () =>
    setWatch((current) => ({ ...current, isOpeningStuck: false, isClosingStuck: false }));
  return (
    <OverlayView overlayOpacity={0.1}>
      <View
        style={[
          styles.panel,
          { top: HEAD_HEIGHT + extraTipHeight, backgroundColor: theme.c_FFFFFF_17191C },
        ]}
      >
        <View style={styles.middle}>
          <OrderCardText
            fontSize={14}
            textAlign="center"
            color={theme.c_292C33_1}
            style={styles.text}
          >
            {progress.text}
          </OrderCardText>
          <ProgressBar progress={progress.value} />
        </View>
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
              if (!beyondLimit) forgetStuck();
              onCancelClick?.(bot, convertIntoEarnCoin);
            }}
          />
        )}
      </View>
    </OverlayView>
  );
});

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
  },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  text: { fontWeight: Constants.bold },
});
