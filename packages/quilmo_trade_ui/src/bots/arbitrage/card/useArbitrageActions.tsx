import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { FSAOrderAction } from '../../types/tradeEnums';
import { FSAAdjustDifferential, FSAOrderClose } from '../arbitrageSheets';

type Actor = NonNullable<OrderCardProps['onFSAOrderAction']>;

/**
 * Hears what the user wants to do with the bot of a card. Most of it is the host's to present.
 * Without a host that does, the card itself can still close its bot, and change the price gap that
 * keeps it from closing.
 */
export const useArbitrageActions = ({
  onFSAOrderAction,
  tradeApi,
  futureApi,
  fetchOrderBooks,
}: Pick<
  OrderCardProps,
  'onFSAOrderAction' | 'tradeApi' | 'futureApi' | 'fetchOrderBooks'
>): Actor => {
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  if (onFSAOrderAction) return onFSAOrderAction;

  return ({ type, order }) => {
    if (!tradeApi) return;
    const onClose = sheet.dismissAll;
    if (type === FSAOrderAction.adjustDifferential) {
      sheet.present(
        StackBottomSheetType.custom,
        <FSAAdjustDifferential order={order} tradeApi={tradeApi} onClose={onClose} />,
        [320],
      );
    }
    if (type === FSAOrderAction.closeOrder && futureApi && fetchOrderBooks) {
      const apis = { tradeApi, futureApi, fetchOrderBooks };
      sheet.present(
        StackBottomSheetType.custom,
        <FSAOrderClose {...apis} order={order} navigation={navigation} onClose={onClose} />,
        [order.exchangeCMFSAOrder ? 280 : 400],
      );
    }
  };
};
