import {
  type ExchangeOrderSide,
  ExchangeOrderType,
  type ExchangeSymbol,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { exceedsBookDepth, type MarketTradeType } from '../../bots/create/CheckMarketTradingCost';
import { DocumentaryEventType } from '../../bots/types/orderCardEnums';
import { ProgressHUD } from '../../kit/feedback/ProgressHUD';
import { SelectorSheet } from '../../kit/sheets/SelectorSheet';
import type { AppSheetHandle } from '../../kit/sheets/StackBottomSheetContext';
import { MARKET_TRADE_BIG_AMOUNT_TYPE } from '../manualTradeConstants';

/** The part of the navigator that opens the host app's form for a new bot. */
interface BotFormNavigator {
  navigate(screen: string, params: object): void;
}

const { limit, twap } = MARKET_TRADE_BIG_AMOUNT_TYPE;

/** A TWAP bot that buys or sells the same quantity in 20 parts. */
const twapOf = (side: ExchangeOrderSide, quantity: string) => ({
  orderType: ExchangeOrderType.twap,
  exchangeTWAPOrder: { side, totalTimes: 20, interval: 10, totalVolume: Number(quantity) },
});

/**
 * Emits whether a market order may be placed. An order that is too big for the order book is never
 * placed: the user can choose a limit order or, where the exchange supports TWAP bots, a TWAP bot.
 */
export const CheckMarketTradingCostOpenBigAmountBottomSheet = (
  symbol: Pick<ExchangeSymbol, 'base' | 'quote'>,
  price: number,
  side: ExchangeOrderSide,
  tradeAPI: Pick<TradeAPIImpl, 'getDepthDataObservable' | 'checkMarketSupportOrderType'>,
  quantity: string,
  tradeType: MarketTradeType,
  _theme: ThemeData,
  $st: Str,
  appSheet: AppSheetHandle,
  onSelectLimit: () => void,
  navigation: BotFormNavigator,
): Observable<boolean> =>
  exceedsBookDepth({ symbol, price, side, quantity, tradeType }, tradeAPI).pipe(
    map((isBig) => {
      if (!isBig) return true;
      ProgressHUD.dismiss();
      const hasTwap = tradeAPI.checkMarketSupportOrderType(ExchangeOrderType.twap);
      SelectorSheet(
        appSheet,
        $st('manual_trade_market_big_amount_tips_title'),
        $st('manual_trade_market_big_amount_tips_content'),
        [
          { name: $st('manual_trade_market_big_amount_limit_order'), key: limit },
          ...(hasTwap ? [{ name: $st('manual_trade_market_big_amount_twap_bot'), key: twap }] : []),
        ],
        hasTwap ? twap : limit,
      ).subscribe((choice) => {
        if (choice === limit) onSelectLimit();
        if (choice !== twap) return;
        const params = { type: DocumentaryEventType.createOrder, value: twapOf(side, quantity) };
        navigation.navigate('TRADE', { screen: 'bot', params });
      });
      return false;
    }),
  );
