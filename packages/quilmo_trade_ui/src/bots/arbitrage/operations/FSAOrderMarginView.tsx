/*
 * Moves margin into or out of the futures position of an arbitrage bot. The chosen tab decides
 * everything that depends on the direction: the texts, the maximum, the sign of the change and the
 * button's colour. While the user types, the liquidation price is worked out again for the margin
 * that would result. After a transfer the bot is fetched anew, and the fetched record replaces the
 * given one in all figures.
 */
import {
  type ExchangeOrder,
  type ExchangeSymbol,
  type FutureAPIImp,
  NumberCommonUtils,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
  TransferType,
} from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, type MarkPrice } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EMPTY, take } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { CircleSpinner } from '../../../kit/feedback/CircleSpinner';
import { toast, toastBottom } from '../../../kit/feedback/toast';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import { TabBarComponent } from '../../../kit/pager/TabBarComponent';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import { botChanged } from '../../events/botEvents';
import { useArbitrageTransfer } from './useArbitrageTransfer';

interface FSAOrderMarginViewProps {
  tradeApi: TradeAPIImpl;
  futureApi: FutureAPIImp;
  order: ExchangeOrder;
  /** The user's available balance of the quote coin. */
  balance: number | string;
  /**
   * Puts a spinner in place of the maximum, on the tab for adding margin.
   */
  onBalanceLoading: boolean;
  swapSymbol?: ExchangeSymbol;
  markPrice?: MarkPrice;
}

/**
 * The index of an entry is the value of the `tab` state, so the order must match the tab bar's
 * data. `as const` keeps the directions as literal types and not as plain strings.
 */
const TABS = [
  {
    direction: 'in',
    title: 'margin_setting_additional_margin',
    max: 'future_margin_additional_max',
    liquidation: 'future_margin_additional_liq_price',
    button: 'margin_setting_additional_margin_button',
    missing: 'margin_setting_additional_not_input',
    tooMuch: 'margin_setting_add_margin_not_enough',
    done: 'margin_setting_additional_success',
  },
  {
    direction: 'out',
    title: 'margin_setting_reduced_margin',
    max: 'future_margin_reduced_max',
    liquidation: 'future_margin_reduced_liq_price',
    button: 'margin_setting_reduced_margin_button',
    missing: 'margin_setting_reduced_not_input',
    tooMuch: 'margin_setting_reduced_margin_not_enough',
    done: 'margin_setting_reduced_success',
  },
] as const;

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;
/**
 * Used for the liquidation price until the contract's symbol is known.
 */
const DEFAULT_PRICE_DECIMALS = 4;

export const FSAOrderMarginView = ({
  tradeApi,
  futureApi,
  order: givenOrder,
  balance,
  onBalanceLoading,
  swapSymbol,
  markPrice,
}: FSAOrderMarginViewProps) => {
  const $st = useStr();
  const theme = useTheme();
  const [fetchedOrder, setFetchedOrder] = useState<ExchangeOrder>();
  // After the first refresh the fetched bot takes precedence over the prop for as long as the view
  // is mounted.
  const order = fetchedOrder ?? givenOrder;
  const [tab, setTab] = useState<0 | 1>(0);
  const [amount, setAmount] = useState('');
  const transfer = useArbitrageTransfer({ order, tradeApi, futureApi });
  const [levels] = FSArbitragingProcessor.useBinanceLeverageConfig(tradeApi, true);

  const { id: orderId, orderType, quote, exchangeFSAOrder: bot } = order;
  // When the user leaves this page, the pages below fetch the changed bot again.
  useFocusEffect(
    useCallback(() => () => botChanged.emit({ orderId, orderType }), [orderId, orderType]),
  );
  // Without a request to run, `EMPTY` completes without a value and the displayed bot stays as it
  // is.
  const refreshOrder = () =>
    requestWithRetry(() => tradeApi.getQueryGridBasicInfoObservable(orderId, orderType) ?? EMPTY)
      .pipe(take(1))
      .subscribe(({ gridOrder }) => setFetchedOrder(gridOrder));

  const texts = TABS[tab];
  const isAdding = texts.direction === 'in';
  // Zero stands for an unknown price: a missing mark price gives NaN, which is turned into 0.
  // `liquidationText` relies on this and calculates nothing for 0.
  const price = Number(markPrice?.price) || 0;
  const maxWithdrawal = FSArbitragingProcessor.queryFSAMaxMarginWithDrawn(order, price);
  // Added margin comes out of the user's balance, whereas a reduction is bounded by what the
  // position can give up at the present price.
  const max = isAdding ? balance : maxWithdrawal;

  const liquidationText = (): string => {
    const decimals = swapSymbol?.precision ?? DEFAULT_PRICE_DECIMALS;
    if (!price) {
      return amount ? formatterDecimalToStr(bot?.liquidatedPrice, decimals) : UNKNOWN_FIGURE;
    }
    // The amount is entered without a sign, so the tab supplies it. With a margin of 100 and an
    // amount of 30, adding leads to 130 and reducing to 70.
    const change = isAdding ? new SafeDecimal(amount) : new SafeDecimal(amount).neg();
    const margin = change.plus(bot?.swapInitMargin ?? 0).toFixed();
    return formatterDecimalToStr(
      FSArbitragingProcessor.calcLiquidatePriceAfterMargin(order, margin, levels, price),
      decimals,
    );
  };

  const submit = () => {
    const value = new SafeDecimal(amount);
    // The maximum itself is allowed. With a maximum of 50, an amount of 60 reports too much, while
    // 0 reports a missing input.
    if (value.lessThanOrEqualTo(0) || value.greaterThan(max)) {
      toast($st(value.greaterThan(0) ? texts.tooMuch : texts.missing));
      return;
    }
    // No price gap limit goes along, unlike when money is added to the position. The amount is
    // sent as it was typed.
    transfer({
      request: { type: TransferType.margin, direction: texts.direction, amount, coin: quote },
      // Clearing the amount brings the liquidation price back to one without a change; the refresh
      // below then updates the margin that it is based on.
      onTransferred: () => {
        toastBottom($st(texts.done));
        setAmount('');
      },
      onFinished: refreshOrder,
    });
  };

  const { edge, rise, fall } = coloursOf(theme);
  // The tab bar has this background colour, too.
  const backgroundColor = theme.windowBackground;
  // Adds the quote coin to each value, the liquidation price included.
  const figure = (title: string, value: string) => (
    <FigureRow title={$st(title)} value={`${value} ${quote}`} />
  );
  // The spinner is limited to adding because the maximum for reducing is calculated from the bot
  // and doesn't wait for the balance. The tag in the field fills in the current tab's maximum,
  // written with two decimals.
  return (
    <FormScrollView style={{ backgroundColor }}>
      <TabBarComponent
        defaultIndex={tab}
        setPage={(index) => {
          setTab(index === 0 ? 0 : 1);
          // The amount was meant for the other direction, which has another maximum, so it doesn't
          // carry over.
          setAmount('');
        }}
        data={[
          { index: 0, title: $st(TABS[0].title) },
          { index: 1, title: $st(TABS[1].title) },
        ]}
      />
      <View style={styles.form}>
        <LabelInput
          theme={theme}
          size="max"
          hideFixBar
          label={$st('future_margin_input_placeholder', { coin: 'USDT' })}
          value={amount}
          onTextChanged={setAmount}
          precision={swapSymbol?.precision ?? 2}
          borderColor={edge}
          backgroundColor={backgroundColor}
          tag={[` ${$st('future_margin_all')} `]}
          onSelectTagIndex={() => setAmount(NumberCommonUtils.toFix(max, 2))}
        />
        {isAdding && onBalanceLoading ? (
          <View style={styles.loading}>
            <FigureRow title={$st(texts.max)} value="" />
            <CircleSpinner size={14} color={theme.colorLoading} />
          </View>
        ) : (
          figure(texts.max, formatterDecimalToStr(max, 0))
        )}
        {figure('future_margin_current_value', toNormalPrice(bot?.swapInitMargin))}
        {figure(texts.liquidation, liquidationText())}
        <TradeButton
          text={$st(texts.button)}
          onPress={submit}
          style={[styles.button, { backgroundColor: isAdding ? rise : fall }]}
        />
      </View>
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  form: { gap: 14, paddingHorizontal: 16, paddingTop: 12 },
  loading: { flexDirection: 'row', justifyContent: 'space-between' },
  button: { marginTop: 16 },
});
