import { ProgressHUD, shieldTaps, toast } from '@kestrelvane/quilmo_trade_ui';
import {
  checkMarketSupportSpotTrade,
  ExchangeID,
  isBotTradeSupported,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import type { TickerPair } from '../../device/GlobalTickerCache';
import { addOperatorAccount } from '../../keys/chooser/addOperatorAccount';
import { isOperatorKey } from '../../keys/deleteKey';
import { chooseIsFuture, chooseKey } from '../../keys/tradeChoice';
import { updateTradeSelectedInfo } from '../../keys/tradeSelection';
import { useAreKeysKnown } from '../../keys/useAreKeysKnown';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { useAppSheet } from '../../navigation/AppSheet';
import { BottomSheetView } from '../../navigation/BottomSheetView';
import { AppRouterName, MainRouterName, TradeRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { getStore } from '../../store/dispatch';
import { useKeyInfoList } from '../../store/keyInfoSlice';

/** How long to wait for the user's keys before showing a network error. */
const TIMEOUT_MS = 10_000;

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
  const { keyInfos } = useKeyInfoList();
  const areKeysKnown = useAreKeysKnown();
  const [awaitedTab, setAwaitedTab] = useState<TradingTab>();

  const importKey = async (tab: TradingTab) => {
    if (exchange !== ExchangeID.QUILMOV2 || !userId) {
      navigation.navigate(AppRouterName.ImportKey, { exchange });
      return;
    }
    await addOperatorAccount(userId);
    const canTrade = getStore().getState().keyInfoList.keyInfos.some(isOperatorKey);
    toast(str(canTrade ? 'apikey_import_success' : 'tip_trade_exchange_not_support'));
    if (canTrade) setAwaitedTab(tab);
  };

  const openWithKey = (tab: TradingTab) => {
    // Keeps the selected key if it is one of this exchange: users must not trade with another
    // account without noticing.
    const { tradeSelectedInfo } = getStore().getState().tradeSelectedData;
    const keysOfExchange = keyInfos.filter((keyInfo) => keyInfo.exchange === exchange);
    const key = chooseKey(keysOfExchange, tradeSelectedInfo?.keyInfo.key_id);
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

  // On a new device, waits for the list of keys before it opens a tab or offers to import a key.
  const giveUp = useEffectEvent(() => {
    setAwaitedTab(undefined);
    toast(str('network_error_retry_later'));
  });
  useEffect(() => {
    if (!awaitedTab) return;
    ProgressHUD.show();
    const timer = setTimeout(() => giveUp(), TIMEOUT_MS);
    return () => {
      clearTimeout(timer);
      ProgressHUD.dismiss();
    };
  }, [awaitedTab]);
  const openAwaitedTab = useEffectEvent((tab: TradingTab) => {
    setAwaitedTab(undefined);
    openWithKey(tab);
  });
  useEffect(() => {
    if (awaitedTab && areKeysKnown) openAwaitedTab(awaitedTab);
  }, [awaitedTab, areKeysKnown]);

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
    if (areKeysKnown) openWithKey(tab);
    else setAwaitedTab(tab);
  };
}
