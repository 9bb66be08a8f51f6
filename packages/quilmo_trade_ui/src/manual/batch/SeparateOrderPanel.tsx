/*
 * Turns a price range, a number of steps and a quantity per step into limit orders and places
 * them. The inputs live in useFormInputs; at each render the processor combines them with the
 * balances and the latest price into params, which the fields show and submit checks. Submitting
 * asks for missing inputs, builds the orders and passes them to place. There prepareCreateOrder
 * has to agree before placeLadder sends anything.
 */
import { type CustomParam, ExchangeOrderSide, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { SeparateTradingProcessor } from '@kestrelvane/trade_processors';
import { useColours, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { DeviceEventEmitter, Image, Keyboard, View } from 'react-native';
import { concatMap, map, of, take } from 'rxjs';
import { type HeldInputs, useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { useTextLead } from '../../bots/create/useTextLead';
import { EventEmitterKey } from '../../bots/events/EventEmitterKey';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { LabelInput2 } from '../../kit/inputs/LabelInput2';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../kit/text/PText';
import { UiUtils } from '../../kit/text/UiUtils';
import { TradeSlider } from '../../kit/widgets/TradeSlider';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import { buyandSellViewStyle } from '../panel/buyandSellViewStyle';
import type { ManualPanelProps } from '../panel/ManualPanelProps';
import { PanelFooter } from '../panel/PanelFooter';
import { GridTypeBottomSheet } from './GridTypeBottomSheet';
import { placeLadder } from './placeLadder';
import { useGridType } from './useGridType';

/**
 * The prices, the count and the quantity stay text, as the fields deliver them; only the slider's
 * share is a number.
 */
interface LadderInputs {
  lower: string;
  upper: string;
  count: string;
  quantity: string;
  /** The share of the balance that the slider stands for. */
  progress: number;
  /** Which of quantity and slider was moved last. */
  source: 'text' | 'slider';
}

/**
 * The circumstances the inputs belong to. The pair is held as the symbol's text, so two symbol
 * objects for the same pair give equal values.
 */
type LadderOrigin = Pick<ManualPanelProps, 'isBuy' | 'tradeAPI'> & { pair: string };

/**
 * Leaves out the progress, so applying it empties the four fields but keeps the share the slider
 * was set to.
 */
const NOTHING_TYPED = { lower: '', upper: '', count: '', quantity: '', source: 'text' } as const;

/**
 * Gives the inputs for a new origin. Whichever part of the origin is new, the fields are emptied
 * and the share is carried over; without earlier inputs it starts at 0.
 */
const followOrigin = (
  _origin: LadderOrigin,
  last?: HeldInputs<LadderInputs, LadderOrigin>,
): LadderInputs => ({ ...NOTHING_TYPED, progress: last?.inputs.progress ?? 0 });

/** Buys or sells in two to ten steps: a ladder of limit orders between two prices. */
export const SeparateOrderPanel = memo(function SeparateOrderPanel({
  isBuy,
  symbol,
  ticker,
  balance,
  tradeAPI,
  prepareCreateOrder,
  leverageCoinInfo,
}: ManualPanelProps) {
  // A pair without a given precision or amount counts as having no decimals.
  const { baseDisplay, quote, precision = 0, amount = 0 } = symbol;
  const str = useStr();
  const colours = useColours();
  const styles = useStyle(buyandSellViewStyle);
  const appSheet = useAppSheet();
  const [gridType, setGridType] = useGridType();
  const [inputs, change] = useFormInputs<LadderInputs, LadderOrigin>(
    { pair: symbol.symbol, isBuy, tradeAPI },
    followOrigin,
  );
  const run = useSingleRun(() => change(NOTHING_TYPED));

  // The arguments go by position, and the upper price comes before the lower one, unlike in the
  // form. The first four are all text, so swapping two of them would pass the type check. Quantity
  // and progress are both handed over, and the source tells which of them was moved last.
  const params = SeparateTradingProcessor.useUserParams(
    inputs.upper,
    inputs.lower,
    inputs.count,
    inputs.quantity,
    inputs.progress,
    inputs.source,
    gridType.type,
    isBuy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell,
    balance.baseAvailable,
    balance.quoteAvailable,
    symbol,
    ExchangeOrderType.limit,
    balance.baseTotalBalance,
    ticker.latest,
    leverageCoinInfo,
  );

  // A quantity that comes back through the callback is stored as if typed. Without the source
  // beside it, the processor would still be told that the slider was moved last.
  useTextLead(
    inputs.source,
    { invest: params.perAmount, totalAvailable: String(params.available) },
    (quantity) => change({ quantity, source: 'text' }),
  );

  // The sheet shows the choice as it was at the press. That is enough, since it closes with the
  // first choice made in it.
  const openGridTypes = () => {
    Keyboard.dismiss();
    appSheet.present(
      StackBottomSheetType.custom,
      <GridTypeBottomSheet selectItem={gridType} onPressItem={setGridType} />,
      [UiUtils.autoHeight(470)],
    );
  };

  // The first order stands for the whole ladder when asking whether it may be placed. take(1)
  // keeps a second answer from placing the ladder twice. A refusal counts as 0 orders, so it
  // raises neither the event nor the success message and ends in false.
  const place = (orders: readonly CustomParam[]) =>
    prepareCreateOrder({ customParam: orders[0] }, ExchangeOrderType.limit).pipe(
      take(1),
      concatMap((mayPlace) => (mayPlace ? placeLadder(orders, tradeAPI, symbol, str) : of(0))),
      map((placed) => {
        // The event needs one order, the message all of them: with 3 of 5 placed, the event is
        // sent, no success is shown and the result is still true.
        if (placed > 0) DeviceEventEmitter.emit(EventEmitterKey.tradeOrderOperation);
        if (placed === orders.length) toast(str('trade_create_order_success'));
        // Without a single order there is something to correct.
        return placed > 0;
      }),
    );

  const submit = () => {
    Keyboard.dismiss();
    // Only the first missing input is named, so a press shows one message at most.
    const [missing] = params.emptyErrors;
    if (missing) {
      toast(str('trade_input_param_please', { param: str(missing) }));
      return;
    }
    // Building the orders can throw a refusal, which is shown, and nothing is run. Failures that
    // arrive later, while orders are being placed, do not reach this catch.
    try {
      const orders = SeparateTradingProcessor.getCreateOrderRequest(params, str);
      run(() => withProgress(() => place(orders)));
    } catch (refusal) {
      toast(refusal);
    }
  };

  const least = str('trade_invest_range_min', { min: params.minInvest });
  const spacing = (
    <View style={styles.gridType}>
      <PText style={styles.gridTypeText}>{str(gridType.name)}</PText>
      <Image source={arrowDown} style={styles.gridTypeArrow} />
    </View>
  );
  // The fields show params and not the raw inputs: what is typed as `lower` goes through the
  // processor and returns as params.bottom. The available balance is in the quote coin for a
  // purchase and in the base coin for a sale.
  return (
    <View style={styles.panel}>
      <View style={styles.inputs}>
        <LabelInput2
          label={`${str('trade_lower_price')}${quote}`}
          value={params.bottom}
          onTextChanged={(lower) => change({ lower })}
          precision={precision}
          style={styles.half}
        />
        <LabelInput2
          label={`${str('trade_upper_price')}${quote}`}
          value={params.top}
          onTextChanged={(upper) => change({ upper })}
          precision={precision}
          style={styles.half}
        />
      </View>
      <LabelInput2
        label={`${str('trade_grid_count')} 2-10`}
        value={params.count}
        onTextChanged={(count) => change({ count })}
        precision={0}
        tag={[spacing]}
        onSelectTagIndex={openGridTypes}
      />
      <LabelInput2
        label={`${str('grid_investment_quantity_per_grid')} (${least})`}
        value={params.perAmount}
        onTextChanged={(quantity) => change({ quantity, source: 'text' })}
        precision={amount}
      />
      <View style={styles.row}>
        <PText style={styles.title}>{str('trade_vol')}</PText>
        <PText style={styles.content}>{`= ${params.volume} ${quote}`}</PText>
      </View>
      <TradeSlider
        aria-label={str('grid_balance_available')}
        progress={params.investPercent}
        mainColor={colours.brand}
        bgColor={colours.edge}
        onProgressChanged={({ nativeEvent }) =>
          change({ progress: nativeEvent.progress || 0, source: 'slider' })
        }
      />
      <PanelFooter
        isBuy={isBuy}
        leverageCoinInfo={leverageCoinInfo}
        available={`${params.available} ${isBuy ? quote : baseDisplay}`}
        onPress={submit}
      />
    </View>
  );
});
