/*
 * Shows two forms side by side that trade at the market price, so the user enters just a quantity.
 * The parent keeps the quantity and the selected fraction of both sides, and each form works out
 * the other value when one changes. Each render also builds the order's parameters, which label
 * the field, determine the largest quantity and are sent on a press. `createMarketOrder` validates
 * them, compares the order with the order book and emits whether an order was created.
 */
import {
  ExchangeOrderSide,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type MarketTradingUserParams, marketTradingParams } from '@kestrelvane/trade_processors';
import { useColours, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { toast } from '../../kit/feedback/toast';
import { TextInputEffect } from '../../kit/inputs/TextInputEffect';
import { marketQuantityNames } from '../market/marketQuantityNames';
import { useMarketTradingTradeData } from '../market/useMarketTradingTradeData';
import { createMarketOrder } from '../panel/createMarketOrder';
import type { ManualPanelProps } from '../panel/ManualPanelProps';
import { SideButton, SideChips, SideQuota, SideRow } from './SideParts';
import { createSideStyle } from './sideStyle';

/**
 * `exchangeOrder` is optional in `OrderingPanel`, so these props still fit `createMarketOrder`
 * without it.
 */
type MarketTradingProps = Omit<ManualPanelProps, 'isBuy' | 'exchangeOrder'>;

interface QuantityInput {
  quantity: string;
  /** The quantity as a fraction (0 to 1) of the largest quantity that can be traded. */
  fraction: number;
}

interface MarketTradingItemProps extends MarketTradingProps {
  side: ExchangeOrderSide;
  input: QuantityInput;
  onChanged: (input: QuantityInput) => void;
  onCreateOrder: (params: MarketTradingUserParams) => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The fraction of the balance that a purchase can spend. The rest remains, in case the price rises
 * before the order arrives.
 */
const USABLE_FRACTION = 0.9975;

const MarketTradingItem = ({
  side,
  input: { quantity, fraction },
  onChanged,
  onCreateOrder,
  symbol,
  balance,
  ticker,
  tradeAPI,
  leverageCoinInfo,
}: MarketTradingItemProps) => {
  const str = useStr();
  const theme = useTheme();
  const { rise, fall } = useColours();
  const styles = useStyle(createSideStyle);
  const isBuy = side === ExchangeOrderSide.buy;
  // Built anew in each render, so a press sends the quantity together with the balance and price
  // last shown. The latest price is rounded to the pair's precision and passed as text.
  const params = marketTradingParams({
    market: tradeAPI.getInnerApiKeyInfo().market,
    symbol,
    side,
    quantity,
    balance,
    latestPrice: formatterDecimalToStr(ticker.latest, symbol.precision),
  });
  // The unit and the decimals belong to the field's quantity. `USABLE_FRACTION` lowers what a
  // purchase can spend: of 1000 USDT, 997.5 remain usable.
  const [unit, decimals, available, maxQuantity] = useMarketTradingTradeData(
    params,
    symbol,
    balance,
    USABLE_FRACTION,
  );
  // Keeps the chips in step with typed text: 2 of at most 10 gives the fraction 0.2. Without a
  // largest quantity, for example with an empty balance, there is nothing to divide by, so the
  // former fraction stays.
  const setQuantity = (text: string) =>
    onChanged({
      quantity: text,
      fraction: isNonZeroNumber(maxQuantity)
        ? SafeDecimal.div(text, maxQuantity).toNumber()
        : fraction,
    });
  // The reverse of `setQuantity`: with at most 10, the chip for 0.25 fills in 2.5, formatted to
  // the decimals of the field. The fraction is stored as selected and not computed from the
  // formatted text, so rounding can't move it off the chip.
  const setFraction = (selected: number) =>
    onChanged({
      quantity: formatterDecimalToStr(SafeDecimal.mul(maxQuantity, selected), decimals),
      fraction: selected,
    });
  return (
    <View style={styles.side}>
      <TextInputEffect
        theme={theme}
        label={`${str(marketQuantityNames[params.tradeType])}(${unit})`}
        value={quantity}
        onTextChanged={setQuantity}
        precision={decimals}
      />
      <SideChips fraction={fraction} color={isBuy ? rise : fall} onSelect={setFraction} />
      <SideRow
        title={str('trade_available')}
        value={`= ${available} ${isBuy ? symbol.quote : symbol.baseDisplay}`}
      />
      <SideQuota isBuy={isBuy} leverageCoinInfo={leverageCoinInfo} />
      <SideButton isBuy={isBuy} onPress={() => onCreateOrder(params)} />
    </View>
  );
};

const { buy, sell } = ExchangeOrderSide;
/**
 * The keys have to equal the values of `ExchangeOrderSide`, because `inputs[side]` looks them up.
 * The same object serves as the first state and as the state after an order.
 */
const NO_INPUTS = { buy: { quantity: '', fraction: 0 }, sell: { quantity: '', fraction: 0 } };

/** A form for market orders, with a panel to buy beside a panel to sell. */
export const MarketTrading = (props: MarketTradingProps) => {
  const { symbol, tradeAPI } = props;
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createSideStyle);
  const { market } = tradeAPI.getInnerApiKeyInfo();
  // A quantity makes sense only for one pair on one market, so both are given along with the empty
  // inputs.
  const [inputs, change] = useFormInputs<typeof NO_INPUTS, { pair: string; market: string }>(
    { pair: symbol.symbol, market },
    () => NO_INPUTS,
  );
  // Empties both sides, not only the one that was traded.
  const run = useSingleRun(() => change(NO_INPUTS));

  const create = (params: MarketTradingUserParams) => {
    try {
      // Validation happens in this call, before `run` starts, so an invalid input throws here and
      // reaches the toast below. The observable it returns does the comparison with the order book
      // and the sending.
      const order = createMarketOrder({ panel: props, params, theme, str });
      run(() => order);
    } catch (validationError) {
      toast(validationError);
    }
  };

  return (
    <View style={styles.sides}>
      {([buy, sell] as const).map((side) => (
        <MarketTradingItem
          key={side}
          {...props}
          side={side}
          input={inputs[side]}
          onChanged={(input) => change({ [side]: input })}
          onCreateOrder={create}
        />
      ))}
    </View>
  );
};
