/*
 * Shows the manual trading page: market header, trade form and open orders in one scrolling list.
 * `ManualPage` checks what the store holds and passes a spot selection with its data provider to
 * `ManualOrdersPage`, which therefore needn't handle missing ones. There, pulling down, placing an
 * order and cancelling orders share one `refresh`, whose new stamp goes to `useManualOrders`.
 */
import {
  CustomOrderCard,
  MovedRowsShield,
  PullToRefresh,
  RowShield,
  StoreLoadingView,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useCallback, useEffect, useState } from 'react';
import { Image, Pressable, SectionList, StyleSheet, View } from 'react-native';
import toTopIcon from '../images/manual/ic_to_top.png';
import { ordersPlaced } from '../keys/balances/ordersPlaced';
import { type PairScope, placedManualOrderPairType } from '../keys/orders/tradePageConstants';
import { askToCancelOrder, useCancelOrders } from '../keys/orders/useCancelOrders';
import { useManualOrders } from '../keys/orders/useManualOrders';
import { TradeGuideView } from '../keys/TradeGuideView';
import { useAreKeysKnown } from '../keys/useAreKeysKnown';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import type { TradeSelectedInfo } from '../store/AppStoreState';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { ManualHeader } from './ManualHeader';
import { ManualSectionHeader } from './ManualSectionHeader';
import { ManualTradeView } from './ManualTradeView';
import { useManualScroll } from './useManualScroll';
import { useSwitchToSpot } from './useSwitchToSpot';

/** Argument of `useManualOrders`: load only open orders. */
const ONLY_OPEN = true;

/**
 * Shared by the list and the shield around it, so that both identify a row by the same order id.
 */
const keyOf = ({ id }: ExchangeOrder) => id;

/**
 * `ManualPage` has checked both: `selected` is a spot market, and `provider` was made for the key
 * in it.
 */
interface ManualOrdersPageProps {
  selected: TradeSelectedInfo;
  provider: ExchangeDataProvider;
}

const ManualOrdersPage = ({ selected, provider }: ManualOrdersPageProps) => {
  const { keyInfo, symbol } = selected;
  const { exchange, key_id } = keyInfo;
  const str = useStr();
  const styles = useStyle(createStyles);
  const [selectedScope, setScope] = useState<PairScope>(placedManualOrderPairType.current);
  // Only the operator's exchange has the "all pairs" tab. A choice made there must not apply to
  // other exchanges, where the user couldn't change it back.
  const hasScopeTabs = exchange === ExchangeID.QUILMOV2;
  // Example: after "all pairs" on the operator's exchange, a switch to a KuCoin key gives the
  // current pair here. `selectedScope` still holds "all pairs", which applies again after
  // switching back while this component stays mounted.
  const scope = hasScopeTabs ? selectedScope : placedManualOrderPairType.current;
  const [refreshStamp, setRefreshStamp] = useState(0);
  const cancelOrders = useCancelOrders();
  // Undefined means not loaded yet, which the code below tells apart from an empty list.
  const orders = useManualOrders(
    scope,
    key_id,
    exchange,
    symbol.base,
    symbol.quote,
    ONLY_OPEN,
    refreshStamp,
  );

  // Only the change of the stamp matters, not the time in it. The function stays the same across
  // renders, so the subscription below isn't renewed each time.
  const refresh = useCallback(() => setRefreshStamp(Date.now()), []);
  useEffect(() => {
    // Whoever announces a placed order needn't know this list. Unsubscribing keeps an unmounted
    // page from being refreshed.
    const subscription = ordersPlaced.subscribe(refresh);
    return () => subscription.unsubscribe();
  }, [refresh]);
  // Cancels from the callback of the question, not right at the tap. The single order goes in an
  // array because `cancelOrders` also serves the button that cancels all.
  const cancel = useCallback(
    (order: ExchangeOrder) =>
      askToCancelOrder(exchange, () => cancelOrders(provider.api, [order], refresh)),
    [exchange, provider, cancelOrders, refresh],
  );
  // The string changes with the key as well as with the pair, so the same pair on another key
  // counts as a different list.
  const { list, onScroll, hasTopArrow, scrollToTop } = useManualScroll(
    `${key_id} ${symbol.symbol}`,
  );

  // While orders load, the list still gets one section without rows, because the section header
  // draws the tabs, the spinner and the note about no orders. Market header and trade form are
  // part of the list, so they scroll away with it, whereas the arrow lies outside and keeps its
  // place.
  return (
    <View style={styles.page}>
      <MovedRowsShield rowIds={(orders ?? []).map(keyOf)}>
        <SectionList
          ref={list}
          // The orders of an expired key never load: hide their section instead of showing a spinner
          // forever.
          sections={!orders && keyInfo.isExpired ? [] : [{ key: 'orders', data: orders ?? [] }]}
          keyExtractor={keyOf}
          renderItem={({ item }) => (
            <View style={styles.card}>
              <CustomOrderCard exchangeOrder={item} onOrderCancel={cancel} />
              <RowShield />
            </View>
          )}
          ListHeaderComponent={
            <>
              <ManualHeader />
              <ManualTradeView selected={selected} />
            </>
          }
          renderSectionHeader={() => (
            <ManualSectionHeader
              exchange={exchange}
              currentPairTab={scope}
              setCurrentPairTab={setScope}
              exchangeSymbolInfo={symbol}
              tradeOrders={orders}
              tradeApi={provider.api}
              cancelOrders={cancelOrders}
              refreshOrderList={refresh}
            />
          )}
          renderSectionFooter={() => (
            <>
              <View style={styles.cardsEnd} />
              {orders?.length ? (
                <Text style={styles.footer}>{str('loading_no_more_data')}</Text>
              ) : null}
            </>
          )}
          stickySectionHeadersEnabled={false}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets
          contentContainerStyle={styles.content}
          refreshControl={<PullToRefresh onRefresh={refresh} />}
          scrollEventThrottle={100}
          onScroll={onScroll}
        />
      </MovedRowsShield>
      {hasTopArrow && (
        <Pressable
          role="button"
          aria-label={str('manual_back_to_top')}
          hitSlop={8}
          style={styles.toTop}
          onPress={scrollToTop}
        >
          <Image source={toTopIcon} style={styles.toTopIcon} />
        </Pressable>
      )}
    </View>
  );
};

const ManualPage = () => {
  const areKeysKnown = useAreKeysKnown();
  const { userId } = useAccountInfo();
  const { keyInfos } = useKeyInfoList();
  const selected = useTradeSelectedInfo();
  const provider = useSelectedDataProvider();
  // Stands above the early returns, so it also runs while a spinner is shown, which is when a
  // futures market has to be replaced.
  useSwitchToSpot();

  // Must come before the check for an empty list: until the keys are known, users who do have keys
  // would get the guide.
  if (!areKeysKnown) return <StoreLoadingView />;
  // A signed-out user counts as known too, and gets the guide here.
  if (!userId || keyInfos.length === 0) return <TradeGuideView />;
  // Shows a spinner while a futures market is selected: `useSwitchToSpot` replaces it with a spot
  // market.
  if (!selected || selected.isFuture || !provider) return <StoreLoadingView />;
  return <ManualOrdersPage selected={selected} provider={provider} />;
};

/**
 * The orders look like one card made of three parts: `ManualSectionHeader` rounds the top corners,
 * `card` holds the rows and `cardsEnd` rounds the bottom. They share the side margin of 12 and the
 * surface colour, so change these together.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1 },
    // Space below the orders, so that the last line can be scrolled above the arrow that leads back
    // to the top.
    content: { paddingBottom: 48 },
    card: { marginHorizontal: 12, backgroundColor: colours.surface },
    cardsEnd: {
      height: 12,
      marginHorizontal: 12,
      borderBottomLeftRadius: 12,
      borderBottomRightRadius: 12,
      backgroundColor: colours.surface,
    },
    footer: { marginTop: 16, fontSize: 12, textAlign: 'center', color: colours.textFaint },
    // The arrow that leads back to the top is centred, because the buttons that cancel orders are
    // at the right.
    toTop: { position: 'absolute', bottom: 10, alignSelf: 'center' },
    toTopIcon: { width: 28, height: 28 },
  });
};

export default ManualPage;
