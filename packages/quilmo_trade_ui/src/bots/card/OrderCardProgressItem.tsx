import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useTheme } from '@kestrelvane/ui_base';
import { type FlexAlignType, type TextStyle, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { OrderItemWithBadge } from './OrderItemWithBadge';
import { useInvestProgress } from './useInvestProgress';

export { _updateTime } from './nextInvestment';

interface OrderCardProgressItemProps {
  title: string;
  badgeTitle?: string;
  isRunning: boolean;
  alignItemsValue?: FlexAlignType;
  valueTextAlign?: TextStyle['textAlign'];
  order: ExchangeOrder;
}

/** The time until a DCA or TWAP bot trades again. */
export const OrderCardProgressItem = ({
  title,
  badgeTitle,
  isRunning,
  alignItemsValue = 'center',
  valueTextAlign,
  order,
}: OrderCardProgressItemProps) => {
  const theme = useTheme();
  const { progressDesc } = useInvestProgress(order);
  const muted = theme.c_AEB2BD_1;
  return (
    <View style={{ flexShrink: 1, alignItems: alignItemsValue }}>
      {badgeTitle ? (
        <OrderItemWithBadge
          room={Constants.screenWidth / 2}
          title={title}
          badgeTitle={badgeTitle}
          titleColor={muted}
          badgeColor={muted}
        />
      ) : (
        <OrderCardText fontSize={10} color={muted}>
          {title}
        </OrderCardText>
      )}
      <OrderCardText
        fontFamily="medium"
        fontSize={14}
        textAlign={valueTextAlign}
        color={isRunning ? theme.colorTextAccent : muted}
      >
        {progressDesc}
      </OrderCardText>
    </View>
  );
};
