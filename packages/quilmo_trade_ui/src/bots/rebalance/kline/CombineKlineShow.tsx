import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Observable } from 'rxjs';
import { openRoute } from '../../../kit/host/openRoute';
import {
  type AppSheetHandle,
  StackBottomSheetType,
} from '../../../kit/sheets/StackBottomSheetContext';
import { CombineKline } from '../rebalanceSheets';

/**
 * Asks for two coins and opens the chart of their pair. Emits the coins, or an empty list when the
 * user presses the sheet's close button. Completes without a value when the sheet closes in another
 * way. The sheet has to lie within the page of `navigation`, because the pages for choosing a coin
 * open above that page.
 */
export const CombineKlineShow = (
  sheet: AppSheetHandle,
  navigation: NavigationProp<ParamListBase>,
  tradeAPI?: TradeAPIImpl,
): Observable<readonly ExchangeSymbol[]> =>
  new Observable((subscriber) => {
    if (!tradeAPI) {
      subscriber.error('not trade API');
      return;
    }
    const finish = (symbols: readonly ExchangeSymbol[]) => {
      subscriber.next(symbols);
      subscriber.complete();
    };
    const openChart = (symbols: readonly ExchangeSymbol[]) => {
      const [base, quote] = symbols.map((symbol) => symbol.base);
      openRoute(navigation, 'CombinedMarket', { symbol: { base, quote }, from: 'create' });
      finish(symbols);
    };
    const close = () => {
      finish([]);
      sheet.dismissAll();
    };
    sheet.present(
      StackBottomSheetType.custom,
      <CombineKline
        tradeAPI={tradeAPI}
        navigation={navigation}
        onSubmit={openChart}
        onClose={close}
      />,
      [434],
      undefined,
      () => subscriber.complete(),
    );
  });
