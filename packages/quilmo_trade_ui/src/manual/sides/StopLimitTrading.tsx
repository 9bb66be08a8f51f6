/*
 * Shows two forms side by side for orders with a trigger price, a limit price and a quantity.
 * `useOrderSides` holds price and quantity, while the triggers are kept here in a state of their
 * own, so the two have to be cleared together. A press goes through parsing, then a question if
 * the limit is far from the trigger, and only then `createBot`. A failed parse ends in a toast and
 * leaves the fields alone.
 */
import { ExchangeOrderSide, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useColours, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { concatMap, map } from 'rxjs';
import type { BaseTradingProps } from '../../bots/create/BaseTradingProps';
import { confirmFarPrice } from '../../bots/create/confirmFarPrice';
import { createBot } from '../../bots/create/createBot';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { NumberInput } from '../../kit/inputs/NumberInput';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { parseStopLimitRequest } from './parseStopLimitRequest';
import { SideButton, SideChips, SideRow } from './SideParts';
import { createSideStyle } from './sideStyle';
import { type SidePanel, useOrderSides } from './useOrderSides';

/**
 * `SidePanel` brings the fields and setters of one side. The trigger isn't part of it and comes in
 * separately.
 */
interface StopLimitTradingItemProps extends Pick<BaseTradingProps, '$st' | 'symbol'>, SidePanel {
  triggerPrice: string;
  onTriggerPriceChanged: (price: string) => void;
  onCreateOrder: () => void;
}

interface StopLimitField {
  /** The message id of the field's label. */
  name: string;
  unit: string;
  precision: number;
  value: string;
  onChanged: (text: string) => void;
}

const StopLimitTradingItem = ({
  side,
  fields,
  available,
  setInput,
  setFraction,
  triggerPrice,
  onTriggerPriceChanged,
  $st,
  symbol,
  onCreateOrder,
}: StopLimitTradingItemProps) => {
  // Prices, the trigger included, use `precision`, and the quantity uses `amount`; each is 4 if
  // the symbol doesn't set it.
  const { baseDisplay, quote, precision = 4, amount = 4 } = symbol;
  const colours = useColours();
  const styles = useStyle(createSideStyle);
  const isBuy = side === ExchangeOrderSide.buy;
  // Called as a function and not rendered as a component. A component declared here would be a new
  // type in each render, and React would then mount the input again and lose the focus while the
  // user types. The `aria-label` starts with the side, as in "trade_buy: trade_price", because
  // both forms have fields of the same name.
  const field = ({ name, unit, ...input }: StopLimitField) => (
    <NumberInput
      {...input}
      inputProps={{
        placeholder: $st(name),
        placeholderTextColor: colours.textFaint,
        'aria-label': `${$st(isBuy ? 'trade_buy' : 'trade_sell')}: ${$st(name)}`,
        selectionColor: colours.brand,
      }}
      style={styles.field}
      inputStyle={styles.input}
      rightText={unit}
      rightTextStyle={styles.suffix}
    />
  );
  return (
    <View style={styles.side}>
      {field({
        name: 'grid_param_trigger_price',
        unit: quote,
        precision,
        value: triggerPrice,
        onChanged: onTriggerPriceChanged,
      })}
      {field({
        name: 'trade_price',
        unit: quote,
        precision,
        value: fields.price,
        onChanged: (price) => setInput({ price }),
      })}
      {field({
        name: 'trade_quantity',
        unit: baseDisplay,
        precision: amount,
        value: fields.quantity,
        onChanged: (quantity) => setInput({ quantity }),
      })}
      <SideRow title={$st('trade_available')} value={`= ${available}`} />
      <SideChips fraction={fields.fraction} color={colours.brand} onSelect={setFraction} />
      <SideRow title={$st('trade_vol')} value={`= ${fields.volume} ${quote}`} />
      <SideButton isBuy={isBuy} onPress={onCreateOrder} />
    </View>
  );
};

/**
 * Keyed by the values of `ExchangeOrderSide`, since `triggers[side]` reads them.
 */
const NO_TRIGGERS = { buy: '', sell: '' };

/**
 * A form for limit orders that are placed once the price reaches a trigger, with a panel to buy
 * beside a panel to sell.
 */
export const StopLimitTrading = (props: BaseTradingProps) => {
  const { $st, symbol, balance, ticker, tradeAPI } = props;
  const styles = useStyle(createSideStyle);
  const appSheet = useAppSheet();
  const { panels, clear } = useOrderSides(props, { clearedVolume: '0' });
  const [triggers, setTriggers] = useFormInputs(
    { pair: symbol.symbol, tradeAPI },
    () => NO_TRIGGERS,
  );
  // Both calls are needed: `clear` doesn't know the triggers, and an old trigger would otherwise
  // stay beside empty fields.
  const run = useSingleRun(() => {
    clear();
    setTriggers(NO_TRIGGERS);
  });

  const create = ({ side, fields }: SidePanel) => {
    try {
      // Throws the message for the user, for example when the trigger is empty or the quantity is
      // below the pair's minimum. It runs before `run`, so an invalid order never gets as far as
      // the question about the price.
      const request = parseStopLimitRequest(
        fields.price,
        fields.quantity,
        triggers[side],
        side,
        symbol,
        balance,
        ticker,
        $st,
      );
      // `orderType` comes after the spread, so it replaces any order type in `props`.
      const form = { ...props, orderType: ExchangeOrderType.stopLimit };
      // `createBot` waits in `concatMap` until the price is accepted, so a cancel sends nothing
      // and the progress doesn't show while the user decides. With a trigger of 90 and a limit of
      // 8.95 the question appears. The last `map` turns whatever `createBot` emits into the plain
      // true that reports an order.
      run(() =>
        confirmFarPrice({
          order: { side, price: fields.price },
          // Not the current price, because the order is placed when the market reaches the trigger
          // price.
          reference: { name: 'grid_param_trigger_price', value: triggers[side] },
          symbol,
          appSheet,
          str: $st,
        }).pipe(
          concatMap(() => withProgress(() => createBot(form, request))),
          map(() => true),
        ),
      );
    } catch (validationError) {
      toast(validationError);
    }
  };

  // Each form changes only the trigger under its own side's key, so the other side's trigger stays
  // as it is.
  return (
    <View style={styles.sides}>
      {panels.map((panel) => (
        <StopLimitTradingItem
          key={panel.side}
          {...props}
          {...panel}
          triggerPrice={triggers[panel.side]}
          onTriggerPriceChanged={(price) => setTriggers({ [panel.side]: price })}
          onCreateOrder={() => create(panel)}
        />
      ))}
    </View>
  );
};
