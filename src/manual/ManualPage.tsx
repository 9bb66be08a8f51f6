import {
  CustomOrderCard,
  MovedRowsShield,
  PullToRefresh,
  RowShield,
  StoreLoadingView,
  shieldTaps,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import {
  Image,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  SectionList,
  StyleSheet,
  View,
} from 'react-native';
import { Constants } from '../device/Constants';
import toTopIcon from '../images/manual/ic_to_top.png';
import { type PairScope, placedManualOrderPairType } from '../keys/orders/tradePageConstants';
import { askToCancelOrder, useCancelOrders } from '../keys/orders/useCancelOrders';
import { useManualOrders } from '../keys/orders/useManualOrders';
import { TradeGuideView } from '../keys/TradeGuideView';
import { useAreKeysKnown } from '../keys/useAreKeysKnown';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { type TradeSelectedInfo, useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { ManualHeader } from './ManualHeader';
import { ManualSectionHeader } from './ManualSectionHeader';
import { ManualTradeView } from './ManualTradeView';
import { useSwitchToSpot } from './useSwitchToSpot';

/** Argument of `useManualOrders`: load only open orders. */
const ONLY_OPEN = true;

const keyOf = ({ id }: ExchangeOrder) => id;

interface ManualOrdersPageProps {
  selected: TradeSelectedInfo;
  provider: ExchangeDataProvider;
}

const ManualOrdersPage = ({ selected, provider }: ManualOrdersPageProps) => {
  const { keyInfo, symbol } = selected;
  const { exchange, key_id } = keyInfo;
  const str = useStr();
  const styles = useStyle(createStyles);
  const list = useRef<SectionList<ExchangeOrder>>(null);
  const [selectedScope, setScope] = useState<PairScope>(placedManualOrderPairType.current);
  // Only the operator's exchange has the "all pairs" tab. A choice made there must not apply to
  // other exchanges, where the user couldn't change it back.
  const hasScopeTabs = exchange === ExchangeID.QUILMOV2;
  const scope = hasScopeTabs ? selectedScope : placedManualOrderPairType.current;
  const [refreshStamp, setRefreshStamp] = useState(0);
  const [isScrolledDown, setScrolledDown] = useState(false);
  const cancelOrders = useCancelOrders();
  const orders = useManualOrders(
    scope,
    key_id,
    exchange,
    symbol.base,
    symbol.quote,
    ONLY_OPEN,
    refreshStamp,
  );

  const refresh = useCallback(() => setRefreshStamp(Date.now()), []);
  const cancel = useCallback(
    (order: ExchangeOrder) =>
      askToCancelOrder(exchange, () => cancelOrders(provider.api, [order], refresh)),
    [exchange, provider, cancelOrders, refresh],
  );
  const isFocused = useIsFocused();
  const selection = `${key_id} ${symbol.symbol}`;
  const lastSelection = useRef(selection);
  useEffect(() => {
    // Another page may have selected another key or pair. Browsers don't scroll a hidden list, so
    // wait until this page is focused.
    if (!isFocused || lastSelection.current === selection) return;
    lastSelection.current = selection;
    // Scroll to the account and the pair above the form: users must see both before they order.
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false });
  }, [isFocused, selection]);

  const lastScroll = useRef({ top: 0, contentHeight: 0 });
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const { y: top } = contentOffset;
    const { height: contentHeight } = contentSize;
    const { current: last } = lastScroll;
    lastScroll.current = { top, contentHeight };
    // When an order is filled while the list is scrolled to its end, the form moves down: a tap that
    // was meant for "Cancel" must not press "Buy".
    const isAtEnd = top + layoutMeasurement.height > contentHeight - 1;
    if (isAtEnd && top < last.top && contentHeight < last.contentHeight) shieldTaps();
    // Shows the arrow that scrolls to the top only once the orders are in view: there it covers no
    // button.
    setScrolledDown(Constants.isIos && top > layoutMeasurement.height / 2);
  };

  const scrollToTop = () => {
    list.current?.getScrollResponder()?.scrollTo({ y: 0 });
    setScrolledDown(false);
  };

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
              <ManualTradeView selected={selected} refreshOrderList={refresh} />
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
      {isScrolledDown && (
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
  useSwitchToSpot();

  if (!areKeysKnown) return <StoreLoadingView />;
  if (!userId || keyInfos.length === 0) return <TradeGuideView />;
  // Shows a spinner while a futures market is selected: `useSwitchToSpot` replaces it with a spot
  // market.
  if (!selected || selected.isFuture || !provider) return <StoreLoadingView />;
  return <ManualOrdersPage selected={selected} provider={provider} />;
};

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
