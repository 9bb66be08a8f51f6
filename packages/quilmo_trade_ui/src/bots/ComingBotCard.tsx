/*
 * Draws a plain card for a bot: a head that identifies it, and below that the operation to stop
 * it. The optional parts of the order decide what the head receives, so fields of a part that the
 * bot lacks arrive as undefined. The callbacks other than `onOrderCancel` go on to
 * `GridProOperation` unchanged.
 */
import { useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { OrderCardHeadInfo } from './card/OrderCardHeadInfo';
import type { OrderCardProps } from './card/OrderCardProps';
import { OrderCardStyle } from './card/OrderCardStyle';
import { coinListText } from './stop/cancelQuestion';
import { GridProOperation } from './stop/GridProOperation';

/** Tells a bot apart and lets it be stopped, which is all until its type has a card of its own. */
export const ComingBotCard = ({ exchangeOrder, onOrderCancel, ...apis }: OrderCardProps) => {
  const frame = useStyle(OrderCardStyle);
  const { base, baseDisplay, quote, orderType, isRunning, timestamp, closeTimestamp } =
    exchangeOrder;
  // A basket has no pair to be called by.
  const basket = exchangeOrder.exchangeSROrder;
  // The check for `haveBase` is strict: a `buy` of 0 gives true, 1 or no trailing order gives
  // false.
  const trailing = exchangeOrder.exchangeTrailingStopLimitOrder;
  // An empty `userOrderName` counts as missing, so the basket's coins are listed instead.
  const name = basket ? basket.userOrderName || coinListText(exchangeOrder) : baseDisplay;
  // A `triggerTime` of 0 reaches the head as undefined.
  return (
    <View style={frame.viewRootStyle}>
      <View style={[frame.viewStyle, styles.card]}>
        <OrderCardHeadInfo
          base={base}
          baseDisplay={name}
          quote={quote}
          orderType={orderType}
          isRunning={isRunning}
          timestamp={timestamp}
          closeTimestamp={closeTimestamp}
          triggerTime={basket?.triggerTime || undefined}
          isConditionAndNotTriggered={basket?.isConditionAndNotTriggered}
          subType={basket?.subType}
          side={exchangeOrder.exchangeSLProOrder?.side}
          haveBase={trailing?.buy === 0}
        />
        <GridProOperation {...apis} onlyStop order={exchangeOrder} onCancelClick={onOrderCancel} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({ card: { gap: 12, padding: 12 } });
