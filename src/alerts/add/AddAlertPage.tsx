/*
 * Shows the form for a new price alert, with the pending alerts of the same pair listed below it.
 * The page owns the chosen pair and hands it both to the form and to the query for the list, so a
 * new choice changes the two together. Prices are followed only inside the form's component, which
 * also checks and sends the alert. After sending, it calls the page's refresh, and the list is
 * read again.
 */
import {
  MovedRowsShield,
  PullToRefresh,
  RowShield,
  toast,
  toastAnswerLost,
  useRouteParams,
  withProgress,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, isAnswerLost, liveTicker, SafeDecimal } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { FlatList, StyleSheet } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { Constants } from '../../device/Constants';
import { type TickerPair, tickerKey } from '../../device/GlobalTickerCache';
import clockIcon from '../../images/icon/ic_clock.png';
import { useTicker } from '../../markets/live/useTicker';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import { HeaderRight } from '../../navigation/HeaderRight';
import { AppRouterName } from '../../navigation/routeNames';
import { AlertDirection, AlertService, AlertStatus } from '../alertService';
import { AlertItemView } from '../list/AlertItemView';
import { AlertListHeader } from '../list/AlertListHeader';
import { useAlertRefresh } from '../list/useAlertRefresh';
import { useAlertItems } from '../useAlertItems';
import { useNotificationPermissionChecker } from '../useNotificationPermissionChecker';
import { useReachedAlerts } from '../useReachedAlerts';
import { AlertForm } from './AlertForm';
import { pricePrecision, usePriceChoice } from './usePriceChoice';

const DEFAULT_SYMBOL: TickerPair = { exchange: ExchangeID.BINANCE, base: 'BTC', quote: 'USDT' };

/** The pair that the page was opened for, until the user chooses another one on the page. */
function useAlertSymbol() {
  const { symbol: requested } = useRouteParams<{ symbol?: TickerPair }>();
  // The selection remembers which request it belongs to. If the page is opened for BTC and the
  // user then chooses ETH, ETH stays, because the request is still the same object.
  const [selection, setSelection] = useState({ requested, symbol: requested ?? DEFAULT_SYMBOL });
  let { symbol } = selection;
  // The page may be open already when the list of all alerts opens it with another pair: then show
  // the new pair.
  if (requested && requested !== selection.requested) {
    symbol = requested;
    // Setting state while rendering makes React render again at once. The new request has to be
    // stored with the pair: otherwise the condition would stay true and the rendering would never
    // end.
    setSelection({ requested, symbol });
  }
  return [symbol, (chosen: TickerPair) => setSelection({ requested, symbol: chosen })] as const;
}

interface NewAlertProps {
  symbol: TickerPair;
  setSymbol: (symbol: TickerPair) => void;
  refresh: () => void;
}

/**
 * The form for a new alert of a pair. A component of its own, so that a new price doesn't render the
 * whole list of alerts again.
 */
const NewAlert = ({ symbol, setSymbol, refresh }: NewAlertProps) => {
  const str = useStr();
  const { exchange, base, quote } = symbol;
  const ticker = useTicker(exchange, base, quote);
  const latest = ticker?.latest;
  const exchangePrecision = useExchangeSymbol(exchange, base, quote)?.precision;
  // The exchange's precision may be unknown at first, and then the size of the latest price
  // decides. The number can therefore change while the form is open.
  const precision = pricePrecision({ exchangePrecision, latest });
  const isOld = !liveTicker(ticker);
  // The key ties the choice to the pair: with another key, the hook drops the price entered for
  // the previous pair.
  const choice = usePriceChoice({ pair: tickerKey(symbol), precision, latest, isOld });

  const setAlert = () => {
    // With an old price, the alert could get the wrong direction, and fire at once.
    if (!latest || !liveTicker(ticker)) return toast(str('alert_not_found_open_price'));
    const { price } = choice;
    // An empty field and "0" both become 0 here, so neither is sent as a target.
    if (!Number(price)) return toast(str('trade_error_input_price'));
    // The alert waits for a rise if the target is at or above the latest price. At a latest price
    // of 100, a target of 70 gives down, while 120 and also 100 itself give up.
    const direction = new SafeDecimal(price).greaterThanOrEqualTo(latest)
      ? AlertDirection.up
      : AlertDirection.down;
    withProgress(() =>
      AlertService.setAlert({ exchange, base, quote, price, direction }),
    ).subscribe({
      next: () => {
        toast(str('add_alert_success'));
        refresh();
      },
      error: (failure: unknown) => {
        if (isAnswerLost(failure)) toastAnswerLost(str('add_alert_answer_lost'));
        else toast(str('add_alert_fail'));
        // The list is read again after a failure too: if only the answer was lost, the alert may
        // exist nevertheless, and the user can see it in the list.
        refresh();
      },
    });
  };

  return (
    <AlertForm
      symbol={symbol}
      setSymbol={setSymbol}
      choice={choice}
      precision={precision}
      latest={latest}
      onSubmit={setAlert}
    />
  );
};

const AddAlertPage = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [symbol, setSymbol] = useAlertSymbol();
  const { exchange, base, quote, baseName } = parseSymbolInfo(symbol);
  const { refreshStamp, refresh, keepRows, refreshByItself } = useAlertRefresh();
  // The result can be undefined, which the list below treats as empty, while the header above the
  // rows gets the value as it is.
  const alerts = useAlertItems(AlertStatus.pending, refreshStamp, exchange, base, quote);
  useReachedAlerts(alerts, refreshByItself);
  useCloseOnSignOut();
  useNotificationPermissionChecker();

  // A layout effect runs before the screen is painted, so the button doesn't appear in the header
  // a moment late. It runs again if the texts change, which renews the label.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <HeaderRight
          icon={clockIcon}
          label={str('my_alerts')}
          onPress={() => navigation.navigate(AppRouterName.MyAlert)}
        />
      ),
    });
  }, [navigation, str]);

  // The shield gets the ids in the same order as the list gets its rows, both from `alerts`. A
  // change to one, such as a filter or another order, must be made to the other as well.
  return (
    <MovedRowsShield rowIds={(alerts ?? []).map(({ id }) => id)}>
      <FlatList
        data={alerts ?? []}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => (
          <>
            <AlertItemView item={item} keepRows={keepRows} />
            <RowShield />
          </>
        )}
        ListHeaderComponent={
          <>
            <NewAlert symbol={symbol} setSymbol={setSymbol} refresh={refresh} />
            <AlertListHeader title={`${str('my_alerts')} (${baseName}/${quote})`} alerts={alerts} />
          </>
        }
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        refreshControl={<PullToRefresh onRefresh={refresh} />}
      />
    </MovedRowsShield>
  );
};

export default AddAlertPage;

const styles = StyleSheet.create({ list: { paddingBottom: Constants.bottomOffset } });
