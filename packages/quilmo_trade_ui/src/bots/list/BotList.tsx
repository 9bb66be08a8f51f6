/*
 * Shows the bots of one exchange key in a virtualized list and feeds the rows values that change
 * often without passing them as props. `useListedBots` supplies the bots. Rows read shared
 * settings from one context and prices, visible ids and scroll speed from a feed in another.
 * `CardPrices`, the viewability callback and the scroll subscription each write their own field of
 * that feed, and spread its current value first so that the other fields survive. Scrolling also
 * drives the data: visible ids renew outdated pages, and reaching the end loads the next one.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import {
  useCallback,
  useContext,
  useEffect,
  useImperativeHandle,
  useMemo,
  useReducer,
  useRef,
  useState,
} from 'react';
import { FlatList, StyleSheet, View, type ViewToken } from 'react-native';
import { Subject } from 'rxjs';
import { MovedRowsShield, RowShield } from '../../kit/presses/MovedRowsShield';
import { PullToRefresh } from '../../kit/widgets/PullToRefresh';
import { RefreshCountContext } from '../../kit/widgets/refreshCount';
import { withoutRetry } from '../card/retryableBot';
import { OrderListStatus } from '../types/tradeEnums';
import type { BotOrderListProps } from './BotOrderListProps';
import { type BotCards, BotRow, RowSettingsContext } from './BotRow';
import {
  type OrderSection,
  useBotOrdersTickerRest,
  useBotOrdersTickerWebsocket,
} from './cardTickerHooks';
import { isScrolledFast } from './fastScroll';
import { HeaderVisibleContext } from './headerVisible';
import { ListFooter } from './ListFooter';
import { createRowFeed, RowFeedContext } from './rowFeed';
import { useListActions } from './useListActions';
import { useListedBots } from './useListedBots';
import { useNotifyHost } from './useNotifyHost';

const keyOf = ({ id }: ExchangeOrder) => id;
/**
 * Lives outside the component, so that its identity never changes. A new `renderItem` on each
 * render would make the `FlatList` render its rows again.
 */
const renderRow = ({ item }: { item: ExchangeOrder }) => (
  <>
    <BotRow order={item} />
    <RowShield />
  </>
);
/**
 * A card counts as visible after 150 ms, so that cards load nothing while the user scrolls past
 * them.
 */
const viewability = { viewAreaCoveragePercentThreshold: 0, minimumViewTime: 150 };
/**
 * Cards stay mounted up to six screens above and below the visible ones: mounting a card takes most
 * of a frame, and a hidden card does no work.
 */
const WINDOW_SCREENS = 13;

interface CardPricesProps extends Pick<BotOrderListProps, 'tradeApi' | 'subscribeTickerBatch'> {
  market: string;
  sections: readonly OrderSection<ExchangeOrder>[];
  isLive: boolean;
  isPageFocus: boolean;
}

/**
 * Passes the prices on to the cards. A separate component, so that the list doesn't render again
 * for new prices.
 */
const CardPrices = ({
  tradeApi,
  subscribeTickerBatch,
  market,
  sections,
  isLive,
  isPageFocus,
}: CardPricesProps) => {
  const feed = useContext(RowFeedContext);
  // Both hooks run on each render, as React requires, but at most one gets `true`. On a focused
  // page, running bots enable this one and other bots the one below; on an unfocused page both
  // flags are false.
  const [liveTickers] = useBotOrdersTickerWebsocket(
    market,
    sections,
    subscribeTickerBatch,
    isPageFocus && isLive,
  );
  const [fetchedTickers] = useBotOrdersTickerRest(
    tradeApi,
    market,
    sections,
    isPageFocus && !isLive,
  );
  const tickers = isLive ? liveTickers : fetchedTickers;
  // Publishes after rendering, because the feed's subscribers are other components, which must not
  // be updated while this one renders.
  useEffect(() => feed.next({ ...feed.value, tickers }), [feed, tickers]);
  return null;
};

interface BotListProps extends BotOrderListProps {
  cards: BotCards;
}

/**
 * `isPageFocus` defaults to false, so a host that leaves it out gets neither source of prices.
 */
export const BotList = (props: BotListProps) => {
  const {
    ref,
    cards,
    currentOrderStatus,
    currentOrderPairType,
    currentOrderType,
    exchangeSymbolInfo,
    tradeApi,
    isLogin,
    isPageFocus = false,
    renderListHeaderComponent,
    subscribeTickerBatch,
    accountOf,
    publisherList,
  } = props;
  const { data, sections, isLoading, isPulled } = useListedBots(props);
  const bots = sections[0].data;
  const isEmpty = bots.length === 0;
  useNotifyHost(props, isLoading, isEmpty);

  const { market } = tradeApi.getInnerApiKeyInfo();
  const isLive = currentOrderStatus === OrderListStatus.running;
  // Created once per mounted list. The context value thus stays the same object, and new prices
  // reach the rows through the feed's own emissions.
  const [feed] = useState(createRowFeed);
  // Starts as true, because the list begins at its top and viewability is reported later.
  const [isTopVisible, setTopVisible] = useState(true);

  // Goes through `push`, so that a response already under way can't simply undo the deletion:
  // `BotListData` merges the pushed record again after it.
  const onDeleted = useCallback((bot: ExchangeOrder) => data.push(withoutRetry(bot)), [data]);
  const actions = useListActions({ tradeApi, publisherList, accountOf, onDeleted });
  // `props` is a new object whenever the parent renders, so the rows then get new settings. The
  // memo helps when the list renders for its own state, such as `isTopVisible`, because `props` is
  // then unchanged.
  const settings = useMemo(
    () => ({ host: props, actions, cards, market, isPageFocus }),
    [props, actions, cards, market, isPageFocus],
  );

  // `backToTop` scrolls by the measured height of the header and not to the first bot's index: when
  // only the header's height changes, the list still has that bot's old position.
  const headerHeight = useRef(0);
  const list = useRef<FlatList<ExchangeOrder>>(null);
  // Has no dependency array, so the handle is replaced after each render and sees the current
  // `isEmpty`. With a header 240 high, it scrolls to offset 240, which puts the first bot at the
  // top edge.
  useImperativeHandle(ref, () => ({
    backToTop: () => {
      if (!isEmpty) list.current?.scrollToOffset({ offset: headerHeight.current });
    },
  }));

  // The header is memoized, so that the list renders again only when its bots change. Prices reach
  // the rows through a context.
  const header = useMemo(
    () => (
      <View
        onLayout={({ nativeEvent }) => {
          // Kept in a ref, so that measuring the header doesn't render the list again.
          headerHeight.current = nativeEvent.layout.height;
        }}
      >
        {renderListHeaderComponent?.()}
      </View>
    ),
    [renderListHeaderComponent],
  );
  // Without a `currentOrderType`, the optional call gives undefined, which `Boolean` turns into
  // false.
  const hasArbitrageHistory =
    isLive && currentOrderType !== 'all' && Boolean(currentOrderType?.includes('fsa'));
  const footer = useMemo(
    () =>
      isLogin ? (
        <ListFooter data={data} isEmpty={isEmpty} hasArbitrageHistory={hasArbitrageHistory} />
      ) : null,
    [isLogin, data, isEmpty, hasArbitrageHistory],
  );
  // Counts the user's pulls and hands the number down through a context. Reloads that start
  // elsewhere don't change it.
  const [refreshCount, increaseRefreshCount] = useReducer((count: number) => count + 1, 0);
  const refreshControl = useMemo(() => {
    const refresh = () => {
      increaseRefreshCount();
      data.refresh();
    };
    return <PullToRefresh refreshing={isPulled} onRefresh={refresh} />;
  }, [data, isPulled]);
  // `FlatList` doesn't allow `onViewableItemsChanged` to change while it is mounted, so the
  // callback is created once. It may use just values that keep their identity, such as `feed` and
  // the state setter; a prop read here would stay at its first value.
  const [onViewable] = useState(
    () =>
      ({ viewableItems }: { viewableItems: ViewToken<ExchangeOrder>[] }) => {
        const visibleIds = viewableItems.map(({ item }) => item.id);
        feed.next({ ...feed.value, visibleIds });
        // With no visible bot, the header may fill the screen, which counts as the top. Indexes 0,
        // 1 and 2 give true, and 3 and 4 give false.
        setTopVisible(viewableItems.length === 0 || viewableItems.some(({ index }) => index === 0));
        data.setVisibleIds(visibleIds);
      },
  );
  // Carries the raw scroll offsets. They bypass React state, so that a scroll event by itself
  // renders nothing.
  const [positions] = useState(() => new Subject<number>());
  useEffect(() => {
    const subscription = isScrolledFast(positions).subscribe((isFast) =>
      feed.next({ ...feed.value, isFast }),
    );
    return () => subscription.unsubscribe();
  }, [positions, feed]);
  // Loads the next page. Also called for an empty list: all loaded bots may have stopped while
  // older ones still run.
  const onEndReached = useCallback(() => data.loadNextPage(), [data]);

  return (
    <RefreshCountContext value={refreshCount}>
      <RowSettingsContext value={settings}>
        <RowFeedContext value={feed}>
          <CardPrices
            tradeApi={tradeApi}
            subscribeTickerBatch={subscribeTickerBatch}
            market={market}
            sections={sections}
            isLive={isLive}
            isPageFocus={isPageFocus}
          />
          <HeaderVisibleContext value={isEmpty || isTopVisible}>
            <MovedRowsShield
              rowIds={bots.map(keyOf)}
              listKey={[
                currentOrderPairType,
                exchangeSymbolInfo.base,
                exchangeSymbolInfo.quote,
              ].join()}
            >
              <FlatList
                ref={list}
                data={bots}
                keyExtractor={keyOf}
                renderItem={renderRow}
                ListHeaderComponent={header}
                ListFooterComponent={footer}
                refreshControl={refreshControl}
                onEndReached={onEndReached}
                onViewableItemsChanged={onViewable}
                onScroll={({ nativeEvent }) => positions.next(nativeEvent.contentOffset.y)}
                viewabilityConfig={viewability}
                initialNumToRender={5}
                maxToRenderPerBatch={1}
                windowSize={WINDOW_SCREENS}
                showsVerticalScrollIndicator={false}
                keyboardShouldPersistTaps="always"
                style={styles.fill}
              />
            </MovedRowsShield>
          </HeaderVisibleContext>
        </RowFeedContext>
      </RowSettingsContext>
    </RefreshCountContext>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
