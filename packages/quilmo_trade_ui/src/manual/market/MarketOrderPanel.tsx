/*
 * Renders the market order form and turns its single input into an order. Price-dependent work
 * takes the ticker at the moment of a tap, while the rendered labels use the parameters of the
 * last render. A quick choice fills the input from the balance. Submitting builds the order first
 * and then hands it to the single-run guard, with a cost check that can divert the user to another
 * kind of order.
 */
import { ExchangeOrderSide, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { marketTradingParams } from '@kestrelvane/trade_processors';
import { useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { View } from 'react-native';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useSingleRun } from '../../bots/create/useSingleRun';
import { toast } from '../../kit/feedback/toast';
import { LabelInput2 } from '../../kit/inputs/LabelInput2';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { ManualTradeQuantityTags } from '../manualTradeConstants';
import { buyandSellViewStyle } from '../panel/buyandSellViewStyle';
import { createMarketOrder } from '../panel/createMarketOrder';
import type { OrderPanelProps } from '../panel/ManualPanelProps';
import { PanelFooter } from '../panel/PanelFooter';
import { useInvestPercentTags } from '../panel/useInvestPercentTags';
import { marketQuantityNames } from './marketQuantityNames';
import { CheckMarketTradingCostOpenBigAmountBottomSheet } from './offerOtherOrders';
import { marketTradeData } from './useMarketTradingTradeData';

interface MarketOrderPanelProps extends OrderPanelProps {
  /**
   * Called when the user picks a limit order because the market order is too big for the order
   * book.
   */
  onSelectLimit: () => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;
/**
 * Serves both as the initial inputs and as the value that `run` resets them to.
 */
const NO_INPUTS = { quantity: '' };

/** The form for one market order. The input is a quantity, or the cost of a purchase. */
export const MarketOrderPanel = memo(function MarketOrderPanel({
  onSelectLimit,
  ...panel
}: MarketOrderPanelProps) {
  const { isBuy, symbol, getTicker, balance, tradeAPI, leverageCoinInfo } = panel;
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(buyandSellViewStyle);
  const appSheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const tags = useInvestPercentTags();
  const { market } = tradeAPI.getInnerApiKeyInfo();
  const side = isBuy ? ExchangeOrderSide.buy : ExchangeOrderSide.sell;
  const [{ quantity }, change] = useFormInputs(
    { pair: symbol.symbol, market, side },
    () => NO_INPUTS,
  );
  const run = useSingleRun(() => change(NO_INPUTS));

  // A function rather than a value, so that each call reads the ticker anew.
  const paramsAtLatestPrice = () =>
    marketTradingParams({
      market,
      symbol,
      side,
      quantity,
      balance,
      latestPrice: formatterDecimalToStr(getTicker().latest, symbol.precision),
    });
  // `shownParams` may hold an older price, because a new one doesn't render the panel. Nothing that
  // is shown depends on the price.
  const shownParams = paramsAtLatestPrice();
  const { tradeType } = shownParams;
  // For a purchase by quantity, `unit` is the base coin but `available` is in the quote coin,
  // which is why the footer picks its own coin name.
  const { unit, decimals, available } = marketTradeData(shownParams, symbol, balance);

  // Takes a fraction of the maximum and cuts it to the input's decimals. With a cost maximum of
  // 1234.56, index 1 gives 617.28. For a purchase by quantity the maximum already leaves out 1% of
  // the balance, so even 100% doesn't spend everything.
  const fillQuantity = (index: number) => {
    const { maxQuantity } = marketTradeData(paramsAtLatestPrice(), symbol, balance);
    const selected = SafeDecimal.mul(maxQuantity, ManualTradeQuantityTags.values[index]);
    change({ quantity: formatterDecimalToStr(selected, decimals) });
  };

  const submit = () => {
    try {
      // Must stay outside the callback of `run`: input that is rejected by throwing then reaches
      // the catch below before a run starts.
      const order = createMarketOrder({
        panel: { ...panel, ticker: getTicker() },
        params: paramsAtLatestPrice(),
        theme,
        str,
        // `check` supplies the first eight arguments, so these three must follow in exactly this
        // order.
        checkCost: (...check) =>
          CheckMarketTradingCostOpenBigAmountBottomSheet(
            ...check,
            appSheet,
            onSelectLimit,
            navigation,
          ),
      });
      run(() => order);
    } catch (validationError) {
      // Handles only what is thrown synchronously, not a failure that the order reports later.
      toast(validationError);
    }
  };

  return (
    <View style={styles.panel}>
      <LabelInput2
        label={`${str(marketQuantityNames[tradeType])}(${unit})`}
        value={quantity}
        onTextChanged={(input) => change({ quantity: input })}
        precision={decimals}
        tag={tags}
        onSelectTagIndex={fillQuantity}
      />
      <PanelFooter
        isBuy={isBuy}
        leverageCoinInfo={leverageCoinInfo}
        available={`${available} ${tradeType === 'sell' ? symbol.baseDisplay : symbol.quote}`}
        onPress={submit}
      />
    </View>
  );
});
