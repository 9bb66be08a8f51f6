/*
 * Draws the top of the card of open orders: a title or tabs, the button that cancels all, and what
 * stands in for missing rows. It keeps no state of its own; the page passes the scope and the
 * orders in, and taps go back through the callbacks. Undefined `tradeOrders` show a spinner, an
 * empty list shows a note, and a filled one neither, because the page's list draws the rows below.
 */
import { StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  type ExchangeSymbol,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import deleteIcon from '../images/icon/ic_delete.png';
import { type PairScope, placedManualOrderPairType } from '../keys/orders/tradePageConstants';
import type { useCancelOrders } from '../keys/orders/useCancelOrders';
import { QuilmoAlert } from '../widgets/QuilmoAlert';

interface ManualSectionHeaderProps {
  exchange: string;
  /**
   * Has to be the scope of `tradeOrders`, since it decides whether they can be cancelled together.
   */
  currentPairTab: PairScope;
  setCurrentPairTab: (scope: PairScope) => void;
  exchangeSymbolInfo: ExchangeSymbol;
  /** The open orders; undefined while they load. */
  tradeOrders: readonly ExchangeOrder[] | undefined;
  /**
   * Has to belong to the key that placed the orders, because the cancelling goes through it.
   */
  tradeApi: TradeAPIImpl;
  /**
   * Derived from the hook, so that a changed signature shows up here as a type error.
   */
  cancelOrders: ReturnType<typeof useCancelOrders>;
  /**
   * Not called here, only handed on to `cancelOrders`.
   */
  refreshOrderList: () => void;
}

const { current, all } = placedManualOrderPairType;

export const ManualSectionHeader = ({
  exchange,
  currentPairTab,
  setCurrentPairTab,
  exchangeSymbolInfo: { base, baseDisplay, quote },
  tradeOrders,
  tradeApi,
  cancelOrders,
  refreshOrderList,
}: ManualSectionHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const pair = `${baseDisplay}/${quote}`;

  // Dialog and cancelling use the same array: if 3 orders were listed at the tap and a refresh
  // then brings a fourth, the dialog still says 3 and those 3 are cancelled. Naming a single pair
  // is right because the button is shown only in the `current` scope.
  const cancelAll = (orders: readonly ExchangeOrder[]) =>
    QuilmoAlert.show({
      title: str('trading_confirmation'),
      content: str('trading_confirmCancelAllOrders', {
        count: orders.length,
        tradePairType: pair,
      }),
      // Cancels only the orders that the dialog has counted, not orders placed since.
      onConfirm: () => cancelOrders(tradeApi, orders, refreshOrderList),
    });

  // A plain function, not a component: a component defined in here would be a new type at each
  // render, and React would mount its tabs anew.
  const tab = (scope: PairScope, name: string) => {
    const isChosen = scope === currentPairTab;
    return (
      <Pressable
        role="tab"
        aria-selected={isChosen}
        style={styles.tab}
        onPress={() => setCurrentPairTab(scope)}
      >
        <Text style={[styles.tabName, isChosen && styles.chosen]}>{name}</Text>
        <View style={[styles.mark, isChosen && styles.chosenMark]} />
      </Pressable>
    );
  };
  // The button that cancels all needs the `current` scope and at least one loaded order. Its
  // condition compares the length with 0, because a bare 0 would be rendered as text outside a
  // `Text`, which React Native refuses.
  return (
    <View style={styles.header}>
      {exchange === ExchangeID.QUILMOV2 && (
        <Text style={[styles.title, styles.above]}>{str('trading_placed_order')}</Text>
      )}
      <View style={styles.row}>
        {exchange === ExchangeID.QUILMOV2 ? (
          <View role="tablist" style={styles.tabs}>
            {tab(current, pair)}
            {tab(all, str('manual_all_pair'))}
          </View>
        ) : (
          <Text style={styles.title}>{`${str('trading.placed_order')}(${base}/${quote})`}</Text>
        )}
        {currentPairTab === current && tradeOrders && tradeOrders.length > 0 && (
          <Pressable
            role="button"
            aria-label={str('manual_cancel_all')}
            style={styles.cancelAll}
            onPress={() => cancelAll(tradeOrders)}
          >
            <Image source={deleteIcon} style={styles.cancelAllIcon} />
          </Pressable>
        )}
      </View>
      {!tradeOrders && <StoreLoadingView style={styles.space} />}
      {tradeOrders?.length === 0 && (
        <View style={styles.space}>
          <Text style={styles.noOrders}>{str('trading_noOrders')}</Text>
        </View>
      )}
    </View>
  );
};

/**
 * `space` gives the spinner and the note the same minimum height, so the card doesn't shrink when
 * loading ends without orders. Row, tabs and cancel button are all 44 high, so the row doesn't
 * jump when the button comes or goes.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    header: {
      marginHorizontal: 12,
      paddingTop: 4,
      borderTopLeftRadius: 12,
      borderTopRightRadius: 12,
      backgroundColor: colours.surface,
    },
    title: { fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    above: { marginTop: 8, marginHorizontal: 16 },
    row: {
      minHeight: 44,
      paddingLeft: 16,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    tabs: { flexDirection: 'row', gap: 20 },
    tab: { height: 44, alignItems: 'center', justifyContent: 'center' },
    tabName: { fontSize: 13, color: colours.textSoft },
    chosen: { fontWeight: Constants.bold, color: theme.colorAccent },
    mark: { position: 'absolute', bottom: 6, width: 16, height: 2, borderRadius: 1 },
    chosenMark: { backgroundColor: theme.colorAccent },
    cancelAll: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
    cancelAllIcon: { width: 16, height: 16, tintColor: colours.textSoft },
    space: { minHeight: 200, alignItems: 'center', justifyContent: 'center' },
    noOrders: { fontSize: 13, color: colours.textFaint },
  });
};
