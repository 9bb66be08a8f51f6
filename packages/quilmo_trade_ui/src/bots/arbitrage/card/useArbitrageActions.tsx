import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { FSAOrderAction } from '../../types/tradeEnums';
import { FSAAdjustDifferential, FSAOrderClose } from '../arbitrageSheets';

type ActionHandler = NonNullable<OrderCardProps['onFSAOrderAction']>;

/**
 * Returns the function that carries out actions from an arbitrage bot's card. The host app's own
 * function takes precedence. Without one, users can still close the bot and change its price gap
 * limit, which may delay the closing.
 */
export const useArbitrageActions = ({
  onFSAOrderAction,
  tradeApi,
  futureApi,
  fetchOrderBooks,
}: Pick<
  OrderCardProps,
  'onFSAOrderAction' | 'tradeApi' | 'futureApi' | 'fetchOrderBooks'
>): ActionHandler => {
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
