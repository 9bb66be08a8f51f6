import {
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type Str, useStr, useTheme } from '@kestrelvane/ui_base';
import { type FlexAlignType, type TextStyle, View } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { stateToDisplayText } from '../types/orderTexts';
import { useNow } from './cardClock';
import { _updateTime, twapProgress } from './nextInvestment';
import { OrderItemWithBadge } from './OrderItemWithBadge';

export { _updateTime } from './nextInvestment';

interface OrderCardProgressItemProps {
  title: string;
  badgeTitle?: string;
  isRunning: boolean;
  alignItemsValue?: FlexAlignType;
  valueTextAlign?: TextStyle['textAlign'];
  order: ExchangeOrder;
}

const progressText = (order: ExchangeOrder, $st: Str): string => {
  const { state, baseDisplay, quote, exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (state !== ExchangeOrderStatus.submitted) return stateToDisplayText(state, $st);
  if (aip) {
    const { interval, perVolume, lastInvestTime } = aip;
    return _updateTime($st, baseDisplay, quote, interval, perVolume, lastInvestTime).progressDesc;
  }
  if (twap) {
    const { side, interval, totalVolume, totalTimes, lastInvestTime } = twap;
    const amount = NumberCommonUtils.toNormalPrice(new SafeDecimal(totalVolume).div(totalTimes));
    const isBuying = side === ExchangeOrderSide.buy;
    return twapProgress($st, isBuying, baseDisplay, quote, interval, amount, lastInvestTime)
      .progressDesc;
  }
  return '';
};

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
  const $st = useStr();
  const now = useNow();
  const muted = theme.c_AEB2BD_1;
  return (
    <View style={{ alignItems: alignItemsValue }}>
      {badgeTitle ? (
        <OrderItemWithBadge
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
        {now === undefined ? '' : progressText(order, $st)}
      </OrderCardText>
    </View>
  );
};
