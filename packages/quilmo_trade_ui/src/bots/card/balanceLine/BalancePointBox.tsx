/*
 * Renders a small box of four labelled rows for one chart point: time, balance, change and number
 * of transactions. It keeps no state: its parent holds the selected point, and a press anywhere on
 * the box calls `onClose`, with which the parent clears the selection. New props for the same
 * selection therefore update the figures in place.
 */
import { ExchangeOrderType, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useColours, useDateFormatter, useStr, useTheme } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { fractionAsPercent } from '../../../kit/text/numberTexts';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import type { BalancePoint } from './balancePoints';

interface BalancePointBoxProps {
  point: BalancePoint;
  orderType: ExchangeOrderType;
  earnCoin: string;
  /**
   * The edge of the chart at which the box lies. The chart passes 'left' for a point in the later
   * half of its time span, so that the box does not cover the point.
   */
  side: 'left' | 'right';
  onClose: () => void;
}

/** Shows the bot's balance and profit at the time that the user has touched on the chart. */
export const BalancePointBox = ({
  point,
  orderType,
  earnCoin,
  side,
  onClose,
}: BalancePointBoxProps) => {
  const theme = useTheme();
  const { edge, text, textSoft } = useColours();
  const $st = useStr();
  const dateFormatter = useDateFormatter();
  // Only the label depends on the type of the bot. The number below it comes from `transactions`
  // in both cases.
  const transactionsId =
    orderType === ExchangeOrderType.SR
      ? 'grid_share_sr_rebalance_count'
      : 'grid_pro_line_transactions';
  // Each id is both the label's text id and the React key of its row, so the ids must differ.
  // `time_block` is in seconds but the formatter gets milliseconds, hence the factor 1000.
  const rows = [
    ['grid_pro_line_date', dateFormatter.month_minute(point.time_block * 1000)],
    ['grid_pro_line_balance', `${NumberCommonUtils.toNormalPrice(point.balance)}${earnCoin}`],
    ['grid_pro_line_profit', fractionAsPercent(point.balancePercent)],
    [transactionsId, String(point.transactions)],
  ] as const;
  return (
    <Pressable
      role="button"
      onPress={onClose}
      style={[
        styles.box,
        { backgroundColor: theme.c_FFFFFF_26282C, borderColor: edge },
        side === 'left' ? styles.left : styles.right,
      ]}
    >
      {rows.map(([id, value]) => (
        <View key={id} style={styles.row}>
          <OrderCardText fontSize={10} color={textSoft}>
            {$st(id)}
          </OrderCardText>
          <OrderCardText fontSize={10} color={text} textAlign="right">
            {value}
          </OrderCardText>
        </View>
      ))}
    </Pressable>
  );
};

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    top: 40,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 8,
  },
  left: { left: 15 },
  right: { right: 15 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});
