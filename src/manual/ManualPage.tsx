import { CustomOrderCard, PullToRefresh, StoreLoadingView } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, type ExchangeOrder } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Image, Pressable, SectionList, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import toTopIcon from '../images/manual/ic_to_top.png';
import { placedManualOrderPairType } from '../keys/orders/tradePageConstants';
import { useCancelOrders } from '../keys/orders/useCancelOrders';
import { useManualOrders } from '../keys/orders/useManualOrders';
import { TradeGuideView } from '../keys/TradeGuideView';
import { useAreKeysKnown } from '../keys/useAreKeysKnown';
import { useSelectedDataProvider } from '../keys/useDataProvider';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { useAccountInfo } from '../store/accountSlice';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { type TradeSelectedInfo, useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { QuilmoAlert } from '../widgets/QuilmoAlert';
import { ManualHeader } from './ManualHeader';
import { ManualSectionHeader, type PairScope } from './ManualSectionHeader';
import { ManualTradeView } from './ManualTradeView';
import { useSpotOnly } from './useSpotOnly';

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
  const [chosenScope, setScope] = useState<PairScope>(placedManualOrderPairType.current);
  // Other exchanges have no choice to take back.
  const scope = exchange === ExchangeID.QUILMOV2 ? chosenScope : placedManualOrderPairType.current;
  const [refreshStamp, setRefreshStamp] = useState(0);
  const [isScrolledDown, setScrolledDown] = useState(false);
  const cancelOrders = useCancelOrders();
  const orders = useManualOrders(
    scope,
    key_id,
    exchange,
    symbol.base,
    symbol.quote,
    true,
    refreshStamp,
  );

  const refresh = useCallback(() => setRefreshStamp(Date.now()), []);
  const cancel = useCallback(
    (order: ExchangeOrder) => {
      QuilmoAlert.show({
        title: str('quilmo_custom_order_cancel_warning_title'),
        content: str(
          exchange === ExchangeID.QUILMOV2
            ? 'quilmo_custom_order_cancel_warning_content'
            : 'custom_order_cancel_warning_content',
        ),
        onConfirm: () => cancelOrders(provider.api, [order], refresh),
      });
    },
    [str, exchange, provider, cancelOrders, refresh],
  );
  const isFocused = useIsFocused();
  const selection = `${key_id} ${symbol.symbol}`;
  const lastSelection = useRef(selection);
  useEffect(() => {
    // Another page may select the pair, and browsers don't scroll a list that is hidden behind it.
    if (!isFocused || lastSelection.current === selection) return;
    lastSelection.current = selection;
    // Account and pair stand above the form: nobody should order without seeing them.
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false });
  }, [isFocused, selection]);

  const scrollToTop = () => {
    list.current?.scrollToLocation({ sectionIndex: 0, itemIndex: 0, viewPosition: 100 });
    setScrolledDown(false);
  };

  return (
    <View style={styles.page}>
      <SectionList
        ref={list}
        // A key that has expired will never tell of any.
        sections={!orders && keyInfo.isExpired ? [] : [{ key: 'orders', data: orders ?? [] }]}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <View style={styles.card}>
            <CustomOrderCard exchangeOrder={item} onOrderCancel={cancel} />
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
        // Far enough for the orders to be in view, and for the arrow to lie over no button.
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) =>
          setScrolledDown(Constants.isIos && contentOffset.y > layoutMeasurement.height / 2)
        }
      />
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

/** Trades the selected pair by hand, and shows the orders that wait. */
const ManualPage = () => {
  const areKeysKnown = useAreKeysKnown();
  const { userId } = useAccountInfo();
  const { keyInfos } = useKeyInfoList();
  const selected = useTradeSelectedInfo();
  const provider = useSelectedDataProvider();
  useSpotOnly();

  if (!areKeysKnown) return <StoreLoadingView />;
  if (!userId || keyInfos.length === 0) return <TradeGuideView />;
  // A futures selection is on its way to the spot market.
  if (!selected || selected.isFuture || !provider) return <StoreLoadingView />;
  return <ManualOrdersPage selected={selected} provider={provider} />;
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1 },
    // The last line can be scrolled clear of the arrow.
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
    // The buttons that cancel orders stand at the right.
    toTop: { position: 'absolute', bottom: 10, alignSelf: 'center' },
    toTopIcon: { width: 28, height: 28 },
  });
};

export default ManualPage;
