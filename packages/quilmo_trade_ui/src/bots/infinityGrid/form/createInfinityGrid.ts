import {
  formatPercent,
  GRID_TREND,
  type IGBalanceNeed,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import {
  failureText,
  GridInfinityProcessor,
  IGTradeUtils,
  type InfinityGridParams,
} from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { catchError, concatMap, defer, EMPTY, filter, map, type Observable, of } from 'rxjs';
import { ask } from '../../../kit/dialogs/ask';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';
import { GridCheckParamsAlertShow } from '../../gridKit/confirm/GridCheckParamsAlertShow';
import { askForCreationNote } from '../../note/notePrompt';

const { formatterDecimalToStr } = NumberCommonUtils;

const askForNote = (form: BaseTradingProps, { investText, symbol }: InfinityGridParams) =>
  askForCreationNote({
    $st: form.$st,
    publisherList: form.publisherList,
    userId: form.userId,
    getTotalAssetUSD: form.getTotalAssetUSD,
    investment: new SafeDecimal(investText).toNumber(),
    pricingPair: symbol,
  });

/** Shows the new bot's parameters in a dialog. Emits only when the user confirms them. */
const askToConfirm = ({ $st, themeData: theme }: BaseTradingProps, params: InfinityGridParams) => {
  const { symbol, low, investText, takeProfitPrice, stopLostPrice } = params;
  const { textFaint, rise } = coloursOf(theme);
  const item = (id: string, value: string) => ({ title: $st(id), value });
  return GridCheckParamsAlertShow(
    theme,
    GRID_TREND.long,
    [
      item('sort_pair', `${symbol.baseDisplay}/${symbol.quote}`),
      item('trading_bottom_price', low),
      item('grid_profit_per_grid', formatPercent(params.profitRatePerGrid)),
      item('trading_total_investment', investText),
      ...(takeProfitPrice ? [item('trade_take_profit', takeProfitPrice)] : []),
      ...(stopLostPrice ? [item('trade_stop_loss', stopLostPrice)] : []),
    ],
    [
      { key: '0', title: $st('button_cancel'), textStyle: { color: textFaint } },
      {
        key: '1',
        title: $st('confirm_title'),
        viewStyle: { backgroundColor: rise },
      },
    ],
    $st,
  ).pipe(filter((answer) => answer === '1'));
};

/**
 * Lets the service check the investment, and emits the amounts that the bot will use. When the
 * service rejects the investment or can't be reached, shows a message and emits nothing.
 */
const fetchInvestmentSplit = (form: BaseTradingProps, params: InfinityGridParams) => {
  const { $st, symbol, market, tradeAPI } = form;
  return withProgress(() =>
    IGTradeUtils.checkBalanceEnough(
      symbol,
      params.investText,
      params.low,
      params.profitRatePerGrid,
      params.baseAvaliable,
      params.quoteAvaliable,
      tradeAPI,
      market,
      params.investCoinType,
    ),
  ).pipe(
    filter((need) => {
      if (need.code === 'SUCCESS') return true;
      toast(IGTradeUtils.translateIGErr(need, symbol, tradeAPI, $st));
      return false;
    }),
    catchError((error: unknown) => {
      toast(failureText(error, $st));
      return EMPTY;
    }),
  );
};

/**
 * If the bot must first buy or sell coins to hold both coins of its pair, asks the user to allow
 * that order. Emits whether the creation may go on.
 */
const askToAllowFirstOrder = (
  { $st, symbol }: BaseTradingProps,
  { balance_order: order }: IGBalanceNeed,
): Observable<boolean> => {
  if (!order) return of(true);
  const info = `${formatterDecimalToStr(order.amount, symbol.amount)}(${symbol.baseDisplay})`;
  return ask({
    title: $st('warning'),
    content: $st(
      order.side === 'buy' ? 'trade_grid_balance_order_buy' : 'trade_grid_balance_order_sell',
      { info },
    ),
    no: $st('grid_dialog_button_no'),
    yes: $st('grid_dialog_button_yes'),
  });
};

const sendRequest = (
  form: BaseTradingProps,
  params: InfinityGridParams,
  { invest, invest_allocate }: IGBalanceNeed,
  note?: string,
) =>
  withProgress(() =>
    createBot(form, {
      note,
      igParam: {
        type: 'ig',
        base: form.symbol.base,
        quote: form.symbol.quote,
        invest: String(invest),
        invest_allocate: String(invest_allocate),
        bottom: params.low,
        rate: params.profitRatePerGrid,
        invest_coin: params.investCoinType,
        profit_stop: params.takeProfitPrice,
        loss_stop: params.stopLostPrice,
      },
    }),
  );

/**
 * Creates an infinity grid after all checks and dialogs. Emits true for a new bot, false when the
 * user doesn't allow its first order, and nothing when the creation ends earlier.
 */
export const createInfinityGrid = (
  form: BaseTradingProps,
  params: InfinityGridParams,
): Observable<boolean> =>
  defer(() => {
    const error = GridInfinityProcessor.checkLocalError(params, form.$st);
    if (error) {
      toast(error);
      return EMPTY;
    }
    return askForNote(form, params).pipe(
      concatMap((note) =>
        askToConfirm(form, params).pipe(
          concatMap(() => fetchInvestmentSplit(form, params)),
          concatMap((split) =>
            askToAllowFirstOrder(form, split).pipe(
              concatMap((isAllowed) =>
                isAllowed
                  ? sendRequest(form, params, split, note).pipe(map(() => true))
                  : of(false),
              ),
            ),
          ),
        ),
      ),
    );
  });
