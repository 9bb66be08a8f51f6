/*
 * Shows a row with the reason why a bot was cancelled. The helper turns type, state and message
 * into a text key, which `$st` then translates.
 */
import type { ExchangeOrderStatus, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import type { FlexAlignType } from 'react-native';
import { OrderCardItem } from './OrderCardItem';

interface OrderErrorItemProps {
  orderType: ExchangeOrderType;
  orderState: ExchangeOrderStatus;
  msg?: string;
  isRunning: boolean;
  alignItemsValue?: FlexAlignType;
}

export const OrderErrorItem = ({
  orderType,
  orderState,
  msg,
  isRunning,
  alignItemsValue,
}: OrderErrorItemProps) => {
  const $st = useStr();
  // Must stay below the hook, because React needs the same hooks in each render. After it the bot
  // is known to have stopped, hence the fixed `isRunning={false}` below.
  if (isRunning) return null;
  return (
    <OrderCardItem
      title={$st('bot_order_cancel_reason_title')}
      value={$st(ParseErrorUtils.queryOrderErrorMessage(orderType, orderState, msg))}
      isRunning={false}
      alignItemsValue={alignItemsValue}
    />
  );
};
