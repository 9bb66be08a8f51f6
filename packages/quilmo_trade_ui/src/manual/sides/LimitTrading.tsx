/*
 * Shows two forms side by side, one to buy and one to sell at a price the user chooses.
 * `useOrderSides` holds the fields of both, and each form gets its own side's fields and setters.
 * A press has the figures parsed first; if they are valid, the order goes out through
 * `createManualOrder`, otherwise the user sees the message as a toast.
 */
import { ExchangeOrderSide, ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useColours, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';
import { LabelInput2 } from '../../kit/inputs/LabelInput2';
import { TextInputEffect } from '../../kit/inputs/TextInputEffect';
import { parseLimitOrderRequest } from '../limit/parseLimitOrderRequest';
import { worthOfPrice } from '../limit/worthOfPrice';
import { createManualOrder } from '../panel/createManualOrder';
import type { ManualPanelProps } from '../panel/ManualPanelProps';
import { SideButton, SideChips, SideQuota, SideRow } from './SideParts';
import { createSideStyle } from './sideStyle';
import { type SidePanel, useOrderSides } from './useOrderSides';

/**
 * `isBuy` is left out because both sides are on the screen at once; the side comes from each
 * `SidePanel` instead.
 */
interface LimitTradingProps extends Omit<ManualPanelProps, 'isBuy'> {
  exchangeRate: ExchangeRate;
}

interface LimitTradingItemProps
  extends Pick<LimitTradingProps, 'symbol' | 'ticker' | 'exchangeRate' | 'leverageCoinInfo'>,
    SidePanel {
  onCreateOrder: () => void;
}

const LimitTradingItem = ({
  side,
  fields,
  available,
  setInput,
  setFraction,
  symbol,
  ticker,
  exchangeRate,
  leverageCoinInfo,
  onCreateOrder,
}: LimitTradingItemProps) => {
  // A symbol without its own figures gets 4 decimals. `precision` limits the price and `amount`
  // the quantity, so they can't be swapped.
  const { baseDisplay, quote, precision = 4, amount = 4 } = symbol;
  const str = useStr();
  const theme = useTheme();
  const { rise, fall } = useColours();
  const styles = useStyle(createSideStyle);
  const isBuy = side === ExchangeOrderSide.buy;
  return (
    <View style={styles.side}>
      <TextInputEffect
        theme={theme}
        label={`${str('trade_price')} (${quote})`}
        value={fields.price}
        onTextChanged={(price) => setInput({ price })}
        precision={precision}
        getBubbleText={(price) => worthOfPrice(price, ticker, exchangeRate)}
      />
      <LabelInput2
        label={`${str('trade_quantity')} (${baseDisplay})`}
        value={fields.quantity}
        onTextChanged={(quantity) => setInput({ quantity })}
        precision={amount}
      />
      <SideRow title={str('trade_vol')} value={`= ${fields.volume} ${quote}`} />
      <SideChips fraction={fields.fraction} color={isBuy ? rise : fall} onSelect={setFraction} />
      <SideRow title={str('trade_available')} value={`= ${available}`} />
      <SideQuota isBuy={isBuy} leverageCoinInfo={leverageCoinInfo} />
      <SideButton isBuy={isBuy} onPress={onCreateOrder} />
    </View>
  );
};

/** A form for limit orders, with a panel to buy beside a panel to sell. */
export const LimitTrading = (props: LimitTradingProps) => {
  const { symbol, balance, ticker, leverageCoinInfo } = props;
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createSideStyle);
  // `clear` covers both panels, so an order to buy also empties the fields to sell.
  const { panels, clear } = useOrderSides(props, { clearedVolume: '' });
  const run = useSingleRun(clear);

  const create = ({ side, fields }: SidePanel) => {
    try {
      // Throws the message for the user when a figure is invalid. It has to come before `run`, so
      // that no progress is shown and nothing is sent for a bad input. Price and quantity are both
      // strings, so the compiler won't notice if they change places.
      const customParam = parseLimitOrderRequest(
        fields.price,
        fields.quantity,
        side,
        symbol,
        balance,
        str,
        ticker,
        leverageCoinInfo,
      );
      // `props` serves as the panel, which carries the callbacks, the copied order and the
      // publishers along. `withProgress` gets a function, so the order isn't built until the
      // progress starts.
      run(() =>
        withProgress(() =>
          createManualOrder({
            panel: props,
            request: { customParam },
            orderType: ExchangeOrderType.limit,
            theme,
            str,
          }),
        ),
      );
    } catch (validationError) {
      toast(validationError);
    }
  };

  // `panel` is spread after `props`, so its values win if both have the same key. `create` gets
  // the panel of this render and thus the figures that the user sees.
  return (
    <View style={styles.sides}>
      {panels.map((panel) => (
        <LimitTradingItem
          key={panel.side}
          {...props}
          {...panel}
          onCreateOrder={() => create(panel)}
        />
      ))}
    </View>
  );
};
