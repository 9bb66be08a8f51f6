/*
 * Keeps futures selections off a page that trades only on spot markets. One effect checks the
 * selection while the page is focused, then either changes the selection or shows a notice whose
 * button leads away.
 */
import { checkMarketSupportSpotTrade, ExchangeID } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import { useEffect } from 'react';
import { selectSpotMarket } from '../keys/tradeSelection';
import { TradeRouterName } from '../navigation/routeNames';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';
import { QuilmoAlert } from '../widgets/QuilmoAlert';

/**
 * Replaces a futures selection with the spot market of the same key. If the exchange has no spot
 * trading, sends the user to the bots instead.
 */
export function useSwitchToSpot(): void {
  const str = useStr();
  const isFocused = useIsFocused();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { keyInfos } = useKeyInfoList();
  const selected = useTradeSelectedInfo();

  useEffect(() => {
    // Hidden pages stay mounted, so without the focus check this one would undo a futures
    // selection made for another page.
    if (!isFocused || !selected?.isFuture) return undefined;
    const { key_id, exchange } = selected.keyInfo;
    if (checkMarketSupportSpotTrade(exchange)) {
      selectSpotMarket(keyInfos, key_id);
      return undefined;
    }
    const notice = QuilmoAlert.show({
      title: str('bybit_manual_trade_warning_title'),
      content: str('bybit_manual_trade_warning_content', {
        market: ExchangeID.standardName(exchange),
      }),
      actions: [
        { name: str('got_it_title'), callBack: () => navigation.navigate(TradeRouterName.Bot) },
      ],
    });
    // Takes the notice away when the page loses focus, the selection changes or the component
    // unmounts. Otherwise it would stay open over a page that it doesn't concern.
    return () => QuilmoAlert.hide(notice);
  }, [isFocused, keyInfos, selected, str, navigation]);
}
