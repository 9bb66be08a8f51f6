import {
  type BotCancelParams,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { ask } from '../../../../kit/dialogs/ask';
import { cancelSingleOrder } from '../../../stop/cancelSingleOrder';
import { useAskAboutCoins } from '../../../stop/useAskAboutCoins';
import { getOrderTypeDesc } from '../../../types/orderTexts';

const { grid, gridV3, gridPro } = ExchangeOrderType;

/** Bots that always keep their coins when they stop: the user has no choice to make. */
const keepsCoins = ({ orderType, exchange }: ExchangeOrder): boolean =>
  orderType === grid ||
  (exchange === ExchangeID.BITFINEX && (orderType === gridV3 || orderType === gridPro));

/** Asks how to stop the bot of a details page, then closes the page and stops the bot. */
export const useStopFromDetails = (
  order: ExchangeOrder,
  tradeApi: TradeAPIImpl | undefined,
  $st: Str,
  theme: ThemeData,
) => {
  const navigation = useNavigation();
  const { ask: askAboutCoins, isAsking } = useAskAboutCoins(order, tradeApi);

  const stop = (params?: BotCancelParams): void => {
    if (!tradeApi) return;
    navigation.goBack();
    cancelSingleOrder($st, theme, order, tradeApi, params);
  };
  const askToConfirm = () => {
    const isOldGrid = order.orderType === grid;
    ask({
      title: $st(isOldGrid ? 'cancel_order_title' : 'order_cancel_order_title'),
      content: isOldGrid
        ? $st('cancel_order_desc')
        : $st('other_bot_order_cancel_warning_content', {
            BotName: getOrderTypeDesc(order.orderType, $st),
          }),
      no: $st('trading_discard'),
    }).subscribe((isConfirmed) => {
      if (isConfirmed) stop();
    });
  };
  const orderStopAction = () => {
    if (!tradeApi) return;
    if (keepsCoins(order)) askToConfirm();
    else askAboutCoins((_order, convert_into_earn_coin) => stop({ convert_into_earn_coin }));
  };
  return { orderStopAction, isAsking };
};
