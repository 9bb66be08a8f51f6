import { shieldTaps, toast } from '@kestrelvane/quilmo_trade_ui';
import {
  checkMarketSupportSpotTrade,
  ExchangeID,
  isBotTradeSupported,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import type { TickerPair } from '../../device/GlobalTickerCache';
import { addOperatorAccount } from '../../keys/chooser/addOperatorAccount';
import { isOperatorKey } from '../../keys/deleteKey';
import { chooseIsFuture, chooseKey } from '../../keys/tradeChoice';
import { updateTradeSelectedInfo } from '../../keys/tradeSelection';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { useAppSheet } from '../../navigation/AppSheet';
import { BottomSheetView } from '../../navigation/BottomSheetView';
import { AppRouterName, MainRouterName, TradeRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { getStore } from '../../store/dispatch';
import { useWhenKeysKnown } from './useWhenKeysKnown';

type TradingTab = typeof TradeRouterName.Bot | typeof TradeRouterName.Manual;

/**
 * Returns a function that opens a tab for trading with this pair selected. When something is
 * missing for that, such as an API key, shows the user what.
 */
export function useTradeEntry({ exchange, base, quote }: TickerPair) {
  const str = useStr();
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();

  const importKey = async (tab: TradingTab) => {
    if (exchange !== ExchangeID.QUILMOV2 || !userId) {
      navigation.navigate(AppRouterName.ImportKey, { exchange });
      return;
    }
    await addOperatorAccount(userId);
    const canTrade = getStore().getState().keyInfoList.keyInfos.some(isOperatorKey);
    toast(str(canTrade ? 'apikey_import_success' : 'tip_trade_exchange_not_support'));
    if (canTrade) openWithKey(tab);
  };

  const openWithKey = (tab: TradingTab) => {
    const { keyInfoList, tradeSelectedData } = getStore().getState();
    const { keyInfos } = keyInfoList;
    const keysOfExchange = keyInfos.filter((keyInfo) => keyInfo.exchange === exchange);
    // Keeps the selected key if it is one of this exchange: users must not trade with another
    // account without noticing.
    const key = chooseKey(keysOfExchange, tradeSelectedData.tradeSelectedInfo?.keyInfo.key_id);
    if (!key) {
      return sheet.present(
        <BottomSheetView
          title={str('warning')}
          content={str('tip_trade_exchange_not_import_api')}
          cancelButtonText={str('button_cancel')}
          okButtonText={str('trade_page_import')}
          onOk={() => importKey(tab)}
        />,
      );
    }
    // Selects the pair's own market if this tab can trade it, otherwise the coin's other market
    // (spot or futures). Manual trades are spot only.
    const { isFuture: isPerpetual, baseIcon: coin } = parseSymbolInfo({ base });
    const isFuture = chooseIsFuture(exchange, isPerpetual && tab === TradeRouterName.Bot);
    updateTradeSelectedInfo(keyInfos, {
      keyId: key.key_id,
      isFuture,
      base: isFuture ? `${coin}.SWAP` : coin,
      quote,
      // Accepts another quote coin if the exchange doesn't list this pair: there are no futures on
      // ETH/BTC, for instance.
      anyQuote: true,
    });
    // Ignores quick further taps: the next screen has its tab bar under the user's finger, so a
    // second tap would press a tab.
    shieldTaps();
    navigation.navigate(AppRouterName.Main, {
      screen: MainRouterName.Trade,
      params: { screen: tab },
    });
  };

  const openWhenKeysKnown = useWhenKeysKnown(openWithKey);

  return (tab: TradingTab) => {
    if (!userId) {
      return sheet.present(
        <BottomSheetView
          title={str('warning')}
          content={str('trade_guide_to_sign_in')}
          cancelButtonText={str('button_cancel')}
          okButtonText={str('sign_in_title')}
          onOk={() => navigation.navigate(AppRouterName.SignIn)}
        />,
      );
    }
    const isSupported =
      tab === TradeRouterName.Bot
        ? isBotTradeSupported(exchange)
        : checkMarketSupportSpotTrade(exchange);
    if (!isSupported) {
      return sheet.present(
        <BottomSheetView
          title={str('warning')}
          content={str('tip_trade_exchange_not_support')}
          cancelButtonText={str('trade_got_it')}
        />,
      );
    }
    openWhenKeysKnown(tab);
  };
}
