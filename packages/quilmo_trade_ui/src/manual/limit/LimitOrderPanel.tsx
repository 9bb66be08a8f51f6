/*
 * Renders the form of a single limit order and takes it from typed text to the created order.
 * Price and quantity live as text in one form state, which typing, tapped prices, the
 * current-price button and the percentage tags all change. On submit, the text is parsed and
 * checked, a price far from the market may need a confirmation, and then the order is created. A
 * failed check ends in a toast and leaves the inputs as they are.
 */
import {
  ExchangeOrderSide,
  ExchangeOrderType,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { useNumberFormat, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { concatMap } from 'rxjs';
import { confirmFarPrice } from '../../bots/create/confirmFarPrice';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import type { ExchangeRate } from '../../kit/host/ProvidedStoreState';
import { LabelInput2 } from '../../kit/inputs/LabelInput2';
import { TextInputEffect } from '../../kit/inputs/TextInputEffect';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../kit/text/PText';
import { formatNumber } from '../formatNumber';
import { ManualTradeQuantityTags } from '../manualTradeConstants';
import { buyandSellViewStyle } from '../panel/buyandSellViewStyle';
import { createManualOrder } from '../panel/createManualOrder';
import type { OrderPanelProps } from '../panel/ManualPanelProps';
import { PanelFooter } from '../panel/PanelFooter';
import { useInvestPercentTags } from '../panel/useInvestPercentTags';
import { useTappedPrice } from '../panel/useTappedPrice';
import { parseLimitOrderRequest } from './parseLimitOrderRequest';
import { worthOfPrice } from './worthOfPrice';

interface LimitOrderPanelProps extends OrderPanelProps {
  exchangeRate: ExchangeRate;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { buy, sell } = ExchangeOrderSide;
/**
 * Serves as the initial values and as the reset, so both give the same empty form.
 */
const NO_INPUTS = { price: '', quantity: '' };

export const LimitOrderPanel = ({ exchangeRate, ...panel }: LimitOrderPanelProps) => {
  const { isBuy, symbol, getTicker, balance, tradeAPI, leverageCoinInfo } = panel;
  const { baseDisplay, quote, precision = 4, amount = 4 } = symbol;
  const str = useStr();
  const theme = useTheme();
  const format = useNumberFormat();
  const styles = useStyle(buyandSellViewStyle);
  const appSheet = useAppSheet();
  const tags = useInvestPercentTags();
  const { market } = tradeAPI.getInnerApiKeyInfo();
  const [{ price, quantity }, change] = useFormInputs(
    { pair: symbol.symbol, market },
    () => NO_INPUTS,
  );
  const run = useSingleRun(() => change(NO_INPUTS));

  // Replaces the price but not the quantity: a quantity filled from a share of the balance keeps
  // its number until a tag is tapped again.
  useTappedPrice((tapped) => change({ price: tapped }));

  // A purchase is paid in the quote currency and shown with the decimals of prices; a sale gives
  // away the base currency and uses those of amounts.
  const available = isBuy
    ? `= ${formatterDecimalToStr(balance.quoteAvailable, precision)} ${quote}`
    : `= ${formatterDecimalToStr(balance.baseAvailable, amount)} ${baseDisplay}`;
  const volume = formatterDecimalToStr(SafeDecimal.mul(price, quantity), precision);

  // Sets the quantity to a share of the balance. With 5000 USDT and a price of 12, a purchase can
  // reach 416.66…, so a share of 0.5 gives 208.333 at three decimals. `index` counts the displayed
  // tags, so these must keep the order of `ManualTradeQuantityTags.values`.
  const fillQuantity = (index: number) => {
    // A purchase divides by the price, so it must not be empty or zero. The check ignores the
    // side, so sales need a price, too.
    if (!isNonZeroNumber(price)) {
      toast(str('trade_error_input_price'));
      return;
    }
    const maxQuantity = isBuy
      ? SafeDecimal.div(balance.quoteAvailable, price)
      : balance.baseAvailable;
    const selected = SafeDecimal.mul(maxQuantity, ManualTradeQuantityTags.values[index]);
    change({ quantity: formatterDecimalToStr(selected, amount) });
  };

  const submit = () => {
    // Read once, so that the quota check and the comparison with the market use the same ticker.
    const ticker = getTicker();
    try {
      const order = parseLimitOrderRequest(
        price,
        quantity,
        isBuy ? buy : sell,
        symbol,
        balance,
        str,
        ticker,
        leverageCoinInfo,
      );
      // A function, so that building it sends nothing; `withProgress` receives it after the
      // confirmation.
      const create = () =>
        createManualOrder({
          panel,
          request: { customParam: order },
          orderType: ExchangeOrderType.limit,
          theme,
          str,
        });
      // `concatMap` waits until `confirmFarPrice` emits. If that completes without a value, no
      // order is created.
      run(() =>
        confirmFarPrice({
          order,
          reference: { name: 'grid_current_price', value: ticker.latest },
          symbol,
          appSheet,
          str,
        }).pipe(concatMap(() => withProgress(create))),
      );
    } catch (validationError) {
      // Shows what `parseLimitOrderRequest` throws, which happens before `run` is called. Errors
      // that arrive later through the stream don't reach this `catch`.
      toast(validationError);
    }
  };

  // The current-price tag and the bubble call `getTicker` inside their callbacks, so they read the
  // ticker of that moment, not that of the last render.
  return (
    <View style={styles.panel}>
      <TextInputEffect
        theme={theme}
        label={`${str('trade_price')} (${quote})`}
        value={price}
        onTextChanged={(input) => change({ price: input })}
        precision={precision}
        tag={[str('trade_current_price_button')]}
        onSelectTagIndex={() =>
          change({ price: formatterDecimalToStr(getTicker().latest, precision) })
        }
        getBubbleText={(input) => worthOfPrice(input, getTicker(), exchangeRate)}
      />
      <LabelInput2
        label={`${str('trade_quantity')} (${baseDisplay})`}
        value={quantity}
        onTextChanged={(input) => change({ quantity: input })}
        precision={amount}
        tag={tags}
        onSelectTagIndex={fillQuantity}
      />
      <View style={styles.row}>
        <PText style={styles.title}>{str('trade_vol')}</PText>
        <PText style={styles.content}>{`${formatNumber(format, volume)} ${quote}`}</PText>
      </View>
      <PanelFooter
        isBuy={isBuy}
        leverageCoinInfo={leverageCoinInfo}
        available={available}
        onPress={submit}
      />
    </View>
  );
};
