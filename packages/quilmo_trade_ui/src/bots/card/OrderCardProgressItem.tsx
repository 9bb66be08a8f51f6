/*
 * Shows a title above the progress text that `useInvestProgress` derives from the order, in the
 * theme's accent colour.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useColours, useTheme } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { useInvestProgress } from './useInvestProgress';

interface OrderCardProgressItemProps {
  title: string;
  /**
   * Handed whole to the hook; nothing else here reads it.
   */
  order: ExchangeOrder;
}

/** The time until a running DCA or TWAP bot trades again. */
export const OrderCardProgressItem = ({ title, order }: OrderCardProgressItemProps) => {
  const { colorTextAccent } = useTheme();
  const { textFaint } = useColours();
  const { progressDesc } = useInvestProgress(order);
  // `flexShrink` lets the item give up width when it shares a row with others.
  return (
    <View style={{ flexShrink: 1 }}>
      <OrderCardText fontSize={10} color={textFaint}>
        {title}
      </OrderCardText>
      <OrderCardText fontFamily="medium" fontSize={14} color={colorTextAccent}>
        {progressDesc}
      </OrderCardText>
    </View>
  );
};
