import { TapShield, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Pressable, SectionList, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { useFirstTicker } from '../markets/live/useTicker';
import { useExchangeSymbol } from '../markets/symbols/useExchangeSymbol';
import { useAppSelector } from '../store/useAppSelector';
import { BottomView } from './bar/BottomView';
import type { CoinMarketParams } from './CoinMarketParams';
import { CoinTabPage } from './CoinTabPage';
import { decimalsOfPrice } from './chart/chartProps';
import { LiveChart } from './chart/LiveChart';
import { LiveTickerInfo } from './chart/LiveTickerInfo';
import { useAlertLines } from './chart/useAlertLines';
import { useLimitLines } from './chart/useLimitLines';
import { type CoinTicker, CoinTickerSort, coinTickerKey } from './exchanges/CoinTicker';
import { EXCHANGE_HEADER_HEIGHT, ExchangeTickerHeader } from './exchanges/ExchangeTickerHeader';
import { EXCHANGE_ROW_HEIGHT, ExchangeTickerItemView } from './exchanges/ExchangeTickerItemView';
import { useCoinTickers } from './exchanges/useCoinTickers';
import { getSectionItemLayout } from './getSectionItemLayout';
import IndicatorSettingBottomView from './indicators/IndicatorSettingBottomView';
import { IntervalRow } from './interval/IntervalRow';
import { PageTabView } from './PageTabView';
import {
  chartHeightOf,
  HEIGHT_WITHOUT_CHART,
  isTallScreen,
  MAX_CHART_HEIGHT,
} from './pageGeometry';
import { CoinSectionKey, isTabOffered, MarketPageTabType } from './pageTabs';
import useCoinCapItem from './useCoinCapItem';
import { useCoinMarketPageOptions } from './useCoinMarketPageOptions';

interface CoinSection {
  key: CoinSectionKey;
  data: CoinTicker[];
}

/**
 * Whether to show the tab with the user's own trades. Hidden, because the app's Trade tab shows
 * them already.
 */
const SHOW_TRADE = false;
const FOOTER_HEIGHT = 24;

const sectionOfTab: Readonly<Record<MarketPageTabType, CoinSectionKey>> = {
  [MarketPageTabType.exchanges]: CoinSectionKey.exchange,
  [MarketPageTabType.trade]: CoinSectionKey.trade,
  [MarketPageTabType.market]: CoinSectionKey.market,
  [MarketPageTabType.money]: CoinSectionKey.money,
  [MarketPageTabType.pedia]: CoinSectionKey.pedia,
};

/** The positions of the rows in the list of exchanges, which begins below the chart. */
const useItemLayout = (headerHeight: number) =>
  useMemo(() => {
    const layout = getSectionItemLayout<CoinTicker>({
      getItemHeight: () => EXCHANGE_ROW_HEIGHT,
      getSectionHeaderHeight: () => EXCHANGE_HEADER_HEIGHT,
      listHeaderHeight: headerHeight,
      listFooterHeight: FOOTER_HEIGHT,
    });
    // Adds 1, because `layout` counts the list's header as position 0, but the list doesn't count
    // its header.
    return (data: readonly CoinSection[] | null, index: number) => ({
      ...layout(data, index + 1),
      index,
    });
  }, [headerHeight]);

/** The coin screen: a pair's price and chart, and tabs with more data on the coin. */
const CoinMarketPage = () => {
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const params = useRouteParams<CoinMarketParams>();
  const { exchange = '', base = '', quote = '' } = params;
  const klineInterval = useAppSelector((state) => state.klineInterval);
  const indicatorSetting = useAppSelector((state) => state.indicatorSetting);

  const buildOptions = useCoinMarketPageOptions();
  useLayoutEffect(() => {
    navigation.setOptions(buildOptions({ route: { params }, navigation }));
  }, [navigation, buildOptions, params]);

  const [chartHeight, setChartHeight] = useState(isTallScreen ? MAX_CHART_HEIGHT : undefined);
  // The route params for which the user has opened the chart's settings. When a notification or a
  // link shows another coin on this page, the params change: the settings then count as closed.
  const [settingsFor, openSettingsFor] = useState<object>();
  const areSettingsOpen = settingsFor === params;
  const closeSettings = useCallback(() => openSettingsFor(undefined), []);
  const [tab, setTab] = useState(
    SHOW_TRADE ? MarketPageTabType.trade : MarketPageTabType.exchanges,
  );
  // An alert, a notification or a link may show a pair on this page that lacks the selected tab.
  if (!isTabOffered(tab, exchange)) setTab(MarketPageTabType.exchanges);
  const [sort, setSort] = useState<CoinTickerSort>(CoinTickerSort.volumeDesc);

  const symbol = useExchangeSymbol(exchange, base, quote);
  // Reads only the first ticker, to get the coin's name and the price's decimals: live prices would
  // re-render the whole page.
  const firstTicker = useFirstTicker(exchange, base, quote);
  const name = params.fullName || firstTicker?.fullName;
  const coinCapItem = useCoinCapItem(base, name);
  const tickers = useCoinTickers(sort, base, name);
  const orderLines = useLimitLines(exchange, base, quote, indicatorSetting.showOrderInfo);
  const alertLines = useAlertLines(exchange, base, quote);
  const limitLines = useMemo(
    () => [...orderLines, ...(indicatorSetting.showAlertLine ? alertLines : [])],
    [orderLines, alertLines, indicatorSetting.showAlertLine],
  );

  const list = useRef<SectionList<CoinTicker, CoinSection>>(null);
  const scrollToTop = useCallback(() => list.current?.getScrollResponder()?.scrollTo({ y: 0 }), []);

  // Starts at the price when an alert, a notification or a link opens another coin on this page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each coin starts at the top
  useEffect(() => {
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false });
  }, [base]);

  const isExchanges = tab === MarketPageTabType.exchanges;
  const sections = useMemo<CoinSection[]>(
    () => [{ key: sectionOfTab[tab], data: isExchanges ? (tickers ?? []) : [] }],
    [tab, isExchanges, tickers],
  );
  const headerHeight = (chartHeight ?? MAX_CHART_HEIGHT) + HEIGHT_WITHOUT_CHART;
  const getItemLayout = useItemLayout(headerHeight);

  return (
    <View style={styles.screen}>
      <View
        style={styles.fill}
        aria-hidden={areSettingsOpen}
        // Keeps the native view. Otherwise Android and iOS would take the chart and the list out of
        // the screen, and put them back, when the settings open or close.
        collapsable={false}
      >
        <SectionList<CoinTicker, CoinSection>
          ref={list}
          style={styles.fill}
          // Reserves a screen for each tab's content: with less, a tab that loads or has little to
          // show would scroll the page back to the chart.
          contentContainerStyle={{ minHeight: headerHeight + Constants.screenHeight }}
          sections={sections}
          keyExtractor={coinTickerKey}
          renderItem={({ item }) => (
            <ExchangeTickerItemView ticker={item} scrollToTop={scrollToTop} />
          )}
          renderSectionHeader={({ section }) =>
            section.key === CoinSectionKey.exchange ? (
              <ExchangeTickerHeader
                loading={!tickers}
                noData={tickers?.length === 0}
                tickerSort={sort}
                setTickerSort={setSort}
              />
            ) : (
              <CoinTabPage
                section={section.key}
                exchange={exchange}
                base={base}
                quote={quote}
                name={name}
                pricePrecision={symbol?.precision}
                amountPrecision={symbol?.amount}
              />
            )
          }
          stickySectionHeadersEnabled={false}
          getItemLayout={isExchanges ? getItemLayout : undefined}
          initialNumToRender={4}
          maxToRenderPerBatch={10}
          onLayout={({ nativeEvent }) => {
            if (!isTallScreen) setChartHeight(chartHeightOf(nativeEvent.layout.height));
          }}
          ListHeaderComponent={
            <View>
              <LiveTickerInfo
                exchange={exchange}
                base={base}
                quote={quote}
                precision={symbol?.precision}
                coinCapItem={coinCapItem}
              />
              <IntervalRow
                klineInterval={klineInterval}
                indicatorSetting={indicatorSetting}
                openSettings={() => openSettingsFor(params)}
              />
              {chartHeight === undefined ? (
                <View style={styles.blank} />
              ) : (
                <>
                  <LiveChart
                    tradingViewHeight={chartHeight}
                    indicatorSetting={indicatorSetting}
                    klineInterval={klineInterval}
                    limitLines={limitLines}
                    exchange={exchange}
                    base={base}
                    quote={quote}
                    pricePrecision={symbol?.precision ?? decimalsOfPrice(firstTicker?.latest)}
                    amountPrecision={symbol?.amount}
                  />
                  <PageTabView
                    exchange={exchange}
                    showTrade={SHOW_TRADE}
                    pageTabType={tab}
                    setPageTabType={setTab}
                  />
                </>
              )}
            </View>
          }
          ListFooterComponent={<View style={styles.footer} />}
        />
        <BottomView
          exchange={exchange}
          base={base}
          quote={quote}
          haveAlert={alertLines.length > 0}
        />
      </View>
      {areSettingsOpen && (
        <>
          <Pressable tabIndex={-1} style={styles.dimming} onPress={closeSettings} />
          <TapShield />
        </>
      )}
      <IndicatorSettingBottomView
        indicatorSetting={indicatorSetting}
        selectInterval={klineInterval}
        isVisible={areSettingsOpen}
        hideAction={closeSettings}
      />
    </View>
  );
};

export default CoinMarketPage;

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: coloursOf(theme).page },
    fill: { flex: 1 },
    blank: { height: Constants.screenHeight },
    footer: { height: FOOTER_HEIGHT },
    dimming: {
      ...StyleSheet.absoluteFill,
      backgroundColor: theme.isDark ? '#000000BF' : '#00000059',
    },
  });
