/*
 * Draws the top row of a grid bot's card: the market icon, a title with the pair, the running
 * period and the control for cancelling. What it shows comes from the order, and the title is
 * built once because both the heading and the cancel control need it. A running bot shows its
 * start time alone, an ended one its start and end.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useColours, useDateFormatter, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { CancelView } from '../../card/CancelView';
import type { OrderCardProps } from '../../card/OrderCardProps';

interface GridOrderHeaderProps extends Pick<OrderCardProps, 'marketIcon' | 'isHaveMarketIcon'> {
  order: ExchangeOrder;
  cancelOrder?: (order: ExchangeOrder) => void;
}

export const GridOrderHeader = ({
  order,
  cancelOrder,
  marketIcon,
  isHaveMarketIcon,
}: GridOrderHeaderProps) => {
  const $st = useStr();
  const { text, textSoft } = useColours();
  const dates = useDateFormatter();
  // A missing closing time becomes 0, which lies before any real start, so the comparison below
  // falls back to the current time.
  const { baseDisplay, quote, exchange, isRunning, timestamp, closeTimestamp = 0 } = order;
  // The service leaves out the closing time of some bots: their running time is counted until now.
  const end = closeTimestamp > timestamp ? closeTimestamp : Date.now();
  // Without an icon this value is falsy, so nothing is drawn and the texts also lose their left
  // margin.
  const icon = isHaveMarketIcon && marketIcon?.(exchange ?? '', 'market', 'small');
  const title = `${$st('order_grid')} (${baseDisplay}/${quote.toUpperCase()})`;
  return (
    <View style={styles.row}>
      {icon}
      <View style={[styles.texts, Boolean(icon) && styles.besideIcon]}>
        <OrderCardText role="heading" fontSize={12} color={text} style={styles.title}>
          {title}
        </OrderCardText>
        <OrderCardText fontSize={10} color={textSoft} style={styles.time}>
          {isRunning
            ? dates.year_second(timestamp)
            : `${dates.year_second(timestamp)} - ${dates.year_second(end)}`}
        </OrderCardText>
      </View>
      <CancelView order={order} cardTitle={title} cancelOrder={cancelOrder} />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 60 },
  texts: { flex: 1 },
  besideIcon: { marginLeft: 10 },
  title: { fontWeight: Constants.bold },
  time: { marginTop: 4 },
});
