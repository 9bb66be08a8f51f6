/*
 * Holds helpers for the screens that show bots: sharing a bot, observing pushed changes, restoring
 * the card mode and refreshing the list of pairs. The hooks that subscribe in an effect also
 * unsubscribe in its cleanup, so nothing arrives after the screen is gone.
 */
import { BotFilterProvider, OrderCardMode, toast } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeOrder, liveTicker } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { catchError, EMPTY, first, from, type Observable, withLatestFrom } from 'rxjs';
import { WebsocketProvider } from '../account/WebsocketProvider';
import { Config } from '../device/Config';
import { botShareTypes } from '../device/shareKinds';
import { ConfigKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import { getQuotationWebSocket } from '../markets/quotationSocket';
import { AppRouterName } from '../navigation/routeNames';
import { usePageActive } from '../navigation/usePageActive';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';

type Navigation = NavigationProp<ParamListBase>;

/**
 * Opens the share page, or does nothing for an order type that has no entry in `botShareTypes`. It
 * doesn't check the age of the price; `useGotoOrderShare` does that first.
 */
export function gotoOrderShareProImp(
  order: ExchangeOrder,
  navigation: Pick<Navigation, 'navigate'>,
): void {
  const type = botShareTypes[order.orderType];
  if (type) navigation.navigate(AppRouterName.Share, { type, data: order });
}

export const useGotoOrderShare = () => {
  const str = useStr();
  const navigation = useNavigation<Navigation>();
  return useCallback(
    (order?: ExchangeOrder) => {
      if (!order) return;
      // The picture can't say that the profit of a running bot is from an old price.
      const { exchange = '', base, quote, isRunning } = order;
      const ticker = getQuotationWebSocket().getTickerWebSocket().getTicker(exchange, base, quote);
      // Without a ticker the price doesn't count as old, so the bot is shared. A stopped bot is
      // shared in any case.
      const isOld = isRunning && ticker && !liveTicker(ticker);
      if (isOld) toast(str('trade_create_order_get_price_failed'));
      else gotoOrderShareProImp(order, navigation);
    },
    [navigation, str],
  );
};

/** Emits each pushed change of the user's bots, on all exchanges. */
export const OrderWebsocketObserve = (_exchange?: string): Observable<ExchangeOrder> =>
  WebsocketProvider.accountWebSocket.getBotOrderObservable();

/** Restores the size of the bots' cards that the user selected before the app was restarted. */
export const useInitBotCardMode = (): void => {
  useEffect(() => {
    const filter = BotFilterProvider.shared;
    // `withLatestFrom` takes the filter as it is when the stored mode arrives. Later changes of
    // the filter, including the one made below, therefore don't start another restore. `first`
    // ends the subscription after one pair of values.
    const subscription = from(Config.getString(ConfigKey.ORDER_CARD_MODE, OrderCardMode.fullMode))
      .pipe(withLatestFrom(filter.getBotFilterInfo()), first())
      .subscribe(([stored, info]) => {
        // A stored text that isn't a known mode falls back to `fullMode`.
        const cardMode = oneOf(Object.values(OrderCardMode), stored, OrderCardMode.fullMode);
        // The other fields are copied, since the filter is set as a whole.
        filter.setBotFilterInfo({ ...info, cardMode });
      });
    return () => subscription.unsubscribe();
  }, []);
};

/** Refreshes the selected key's list of pairs whenever the calling screen becomes active. */
export const useSymbolUpdateEffect = (): void => {
  const active = usePageActive();
  const selected = useTradeSelectedInfo();
  const provider = useSelectedDataProvider();
  const isFuture = selected?.isFuture;

  useEffect(() => {
    if (!active || !provider) return;
    // The answer isn't used here; subscribing is what starts the request. An error ends it
    // quietly, and the next activation of the screen tries again.
    const subscription = provider
      .getExchangeSymbols(isFuture)
      .pipe(catchError(() => EMPTY))
      .subscribe();
    // Also runs when the screen becomes inactive or another key is selected, which drops a pending
    // request.
    return () => subscription.unsubscribe();
  }, [active, provider, isFuture]);
};
