/*
 * Lets the user pick a pair of one exchange from tabs: favourites, leverage where offered, and one
 * per quote. The symbols decide which tabs exist, and live prices go to all of them through
 * `tickerMap`. A tap in any tab ends in the same `pick`, which is built from the `onResult` of the
 * route.
 */
import { LoadingView, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useMemo, useState } from 'react';
import { TabView } from 'react-native-tab-view';
import { keyboardDismissMode } from '../../navigation/topTabs/keyboardDismissMode';
import { useExchangeTickerMap } from '../live/useExchangeTickerMap';
import { useSymbolData } from '../symbols/useSymbolData';
import { LeveragePage } from './LeveragePage';
import { PickerTabBar } from './PickerTabBar';
import { PicksPage } from './PicksPage';
import { pickerTabs } from './pickerTabs';
import { QuotePage } from './QuotePage';
import type { SymbolPickParams } from './SymbolPickParams';
import { TickerPageName } from './TickerPageName';
import { usePickOnce } from './usePickOnce';
import { useSymbolPickPageOptions } from './useSymbolPickPageOptions';

const { PICKS, FUTURE } = TickerPageName;

export const SymbolPickPage = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const params = useRouteParams<SymbolPickParams>();
  const { exchange = '', isFuture = false, initialPage } = params;
  const symbolData = useSymbolData(exchange, isFuture);
  const tickerMap = useExchangeTickerMap(exchange);
  const pick = usePickOnce(params.onResult);

  const buildOptions = useSymbolPickPageOptions();
  // A layout effect sets the header before the screen is painted, so that no other header flashes
  // up.
  useLayoutEffect(() => {
    navigation.setOptions(buildOptions({ route: { params }, navigation }));
  }, [navigation, buildOptions, params]);

  const quotes = symbolData?.quotes;
  const tabs = useMemo(
    () => pickerTabs(quotes ?? [], { hasLeverage: exchange === ExchangeID.QUILMOV2, str }),
    [quotes, exchange, str],
  );
  // Stores the key of the tab, not its index, so the choice survives when the tabs change. An
  // unknown or absent key gives -1, which becomes 0, the first tab.
  const [chosen, setChosen] = useState(initialPage);
  const index = Math.max(
    tabs.findIndex(({ key }) => key === chosen),
    0,
  );

  // Waits for at least one quote.
  if (!symbolData || symbolData.quotes.length === 0) return <LoadingView />;
  return (
    <TabView
      navigationState={{ index, routes: tabs }}
      onIndexChange={(next) => setChosen(tabs[next]?.key)}
      lazy
      lazyPreloadDistance={1}
      keyboardDismissMode={keyboardDismissMode}
      renderTabBar={(props) => <PickerTabBar {...props} />}
      renderScene={({ route: { key } }) => {
        const tab = {
          exchange,
          symbolData,
          tickerMap,
          focused: key === tabs[index]?.key,
          onPress: pick,
        };
        if (key === PICKS) return <PicksPage {...tab} />;
        if (key === FUTURE) return <LeveragePage {...tab} />;
        // Any other key is the quote itself.
        return <QuotePage {...tab} quote={key} />;
      }}
    />
  );
};

export default SymbolPickPage;
