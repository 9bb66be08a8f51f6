import { type CustomParam, ExchangeOrderSide, ExchangeOrderType } from '@kestrelvane/trade_lib';
import {
  type EditSource,
  type LeverageCoinInfo,
  SeparateTradingProcessor,
} from '@kestrelvane/trade_processors';
import { Keyboard } from 'react-native';
import { concatMap, map, of, take } from 'rxjs';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { confirmFarPrice } from '../../create/confirmFarPrice';
import { type FormState, useFormInputs } from '../../create/useFormInputs';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { orderCreated } from '../../events/botEvents';
import { placeLadder } from './placeLadder';
import { useGridType } from './useGridType';

interface LadderInputs {
  bottom: string;
  top: string;
  count: string;
  perAmount: string;
  /** The slider's position: the fraction of the balance that the orders use, from 0 to 1. */
  investFraction: number;
  source: EditSource;
}

interface LadderForm
  extends Pick<BaseTradingProps, '$st' | 'symbol' | 'balance' | 'tradeAPI' | 'prepareCreateOrder'> {
  side: ExchangeOrderSide;
  /** Returns the latest price, which may be newer than the last render. */
  getTicker: () => BaseTradingProps['ticker'];
  /** How much of a leveraged token the user may buy and hold; undefined for all other coins. */
  leverageCoinInfo?: LeverageCoinInfo;
}

type Origin = Pick<LadderForm, 'side' | 'tradeAPI'> & { pair: string };

const EMPTY_INPUTS = { bottom: '', top: '', count: '', perAmount: '', source: 'text' } as const;

const createInputs = (_origin: Origin, last?: FormState<LadderInputs, Origin>): LadderInputs => ({
  ...EMPTY_INPUTS,
  investFraction: last?.inputs.investFraction ?? 0,
});

/**
 * The inputs of a ladder form, and the action that places the ladder: two to ten limit orders
 * between two prices.
 */
export const useLadder = (form: LadderForm) => {
  const { $st, side, symbol, getTicker, balance, tradeAPI, prepareCreateOrder } = form;
  const appSheet = useAppSheet();
  const [gridType, setGridType] = useGridType();
  const [inputs, change] = useFormInputs<LadderInputs, Origin>(
    { pair: symbol.symbol, side, tradeAPI },
    createInputs,
  );
  const run = useSingleRun(() => change(EMPTY_INPUTS));

  const params = SeparateTradingProcessor.useUserParams(
    inputs.top,
    inputs.bottom,
    inputs.count,
    inputs.perAmount,
    inputs.investFraction,
    inputs.source,
    gridType.type,
    side,
    balance.baseAvailable,
    balance.quoteAvailable,
    symbol,
    ExchangeOrderType.limit,
    balance.baseTotalBalance,
    getTicker().latest,
    form.leverageCoinInfo,
  );
  useKeepInvestment(
    inputs.source,
    { invest: params.perAmount, totalAvailable: params.available },
    (perAmount) => change({ perAmount, source: 'text' }),
  );

  const place = (orders: readonly CustomParam[]) =>
    prepareCreateOrder({ customParam: orders[0] }, ExchangeOrderType.limit).pipe(
      take(1),
      concatMap((mayPlace) => (mayPlace ? placeLadder(orders, tradeAPI, symbol, $st) : of(0))),
      map((placed) => {
        if (placed > 0) orderCreated.emit();
        if (placed === orders.length) toast($st('trade_create_order_success'));
        // If no order was placed, the inputs stay so that the user can correct them.
        return placed > 0;
      }),
    );

  const submit = () => {
    Keyboard.dismiss();
    const currentPrice = getTicker().latest;
    const orders = buildRequestOrToast(
      params.emptyErrors,
      () => SeparateTradingProcessor.getCreateOrderRequest({ ...params, currentPrice }, $st),
      $st,
    );
    // Compares only one order with the market price, the highest purchase or the lowest sale: no
    // other order of the ladder can be a worse bargain.
    const farthest = side === ExchangeOrderSide.buy ? orders?.at(-1) : orders?.[0];
    if (!orders || !farthest) return;
    run(() =>
      confirmFarPrice({
        order: farthest,
        reference: { name: 'grid_current_price', value: currentPrice },
        symbol,
        appSheet,
        str: $st,
      }).pipe(concatMap(() => withProgress(() => place(orders)))),
    );
  };

  return { params, change, gridType, setGridType, submit };
};
