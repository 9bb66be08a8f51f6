/*
 * Shows a bot's running time as one item of its card, by taking the start of the order from the
 * clock's current time and turning the difference into text.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useNow } from '../../card/cardClock';
import { durationText } from '../../card/duration';
import { OrderCardInfoItem } from '../../card/OrderCardInfoItem';

interface OrderCardIntervalProps {
  title: string;
  order: ExchangeOrder;
}

/** How long the bot has been running. */
export const OrderCardInterval = ({ title, order }: OrderCardIntervalProps) => {
  const $st = useStr();
  const now = useNow();
  return (
    <OrderCardInfoItem
      title={title}
      value={durationText(now - order.timestamp, $st)}
      alignItemsValue="flex-start"
    />
  );
};
