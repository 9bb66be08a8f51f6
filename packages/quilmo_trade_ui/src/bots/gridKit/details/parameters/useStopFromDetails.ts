import {
  type BotCancelParams,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { cancelSingleOrder } from '../../../stop/cancelSingleOrder';
import { askAfterPairStatus } from '../../../stop/stopQuestions';
import { useAskAboutCoins } from '../../../stop/useAskAboutCoins';

const { grid, gridV3, gridPro } = ExchangeOrderType;

/**
 * Whether the bot always keeps its coins when it stops. The user then needn't choose between
 * keeping and converting them.
 */
const keepsCoins = ({ orderType, exchange }: ExchangeOrder): boolean =>
  orderType === grid ||
  (exchange === ExchangeID.BITFINEX && (orderType === gridV3 || orderType === gridPro));

/**
 * Returns a function for the stop button of a details page. It asks for a confirmation, and for most
 * bots what to do with their coins. Then it closes the page and stops the bot.
 */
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
    // The user may have left the page before the dialog opened.
    if (navigation.isFocused()) navigation.goBack();
    cancelSingleOrder($st, theme, order, tradeApi, params);
  };
  const orderStopAction = () => {
    if (!tradeApi) return;
    if (keepsCoins(order)) askAfterPairStatus({ order, $st, tradeApi }, () => stop());
    else askAboutCoins((_order, convert_into_earn_coin) => stop({ convert_into_earn_coin }));
  };
  return { orderStopAction, isAsking };
};
