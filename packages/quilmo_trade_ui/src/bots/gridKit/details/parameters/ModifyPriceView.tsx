/*
 * Lets the user enter a new stop-profit or stop-loss price, checks it against the market and the
 * liquidation price, and hands the text to the caller. It sends no request itself: `onConfirm`
 * does the rest. The market price starts with the ticker given at opening and then follows
 * `orderTickerPrice`, so a check uses the newest price received. A failed check shows a notice and
 * leaves the sheet open with the text intact.
 */
import {
  decimalText,
  type ExchangeOrder,
  GRID_TREND,
  getGridInnerOrder,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { GridTradingUtils } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FSAActionFooter } from '../../../../kit/buttons/FSAActionFooter';
import { showNotice } from '../../../../kit/dialogs/ask';
import { toast } from '../../../../kit/feedback/toast';
import { ClearInput } from '../../../../kit/inputs/ClearInput';
import { SheetScrollView } from '../../../../kit/sheets/SheetScrollView';
import SheetTitle from '../../../../kit/sheets/SheetTitle';
import { PText } from '../../../../kit/text/PText';
import { deviceEvent } from '../../../events/deviceEvent';
import { isLeveragedGrid } from '../../../types/leveragedGrids';
import type { DetailSymbol } from '../DetailSymbol';
import { netPriceTitleId, parseProOrder } from '../parseProOrder';
import { type ParamExtraInfo, priceTitles, type StopPriceType } from './triggerPrices';

/**
 * The latest price of the bot's pair. An open sheet gets no new props, so it receives new prices
 * through this event.
 */
export const orderTickerPrice = deviceEvent<Ticker>('order_ticker_price');

interface ModifyPriceViewProps {
  type: StopPriceType;
  orderInfo: ExchangeOrder;
  symbolInfo?: DetailSymbol;
  /** The price of the pair when the sheet was opened. */
  ticker?: Ticker;
  paramExtraInfo: ParamExtraInfo;
  onCancel: () => void;
  /**
   * Called with the price as the user has entered it, or "" to remove it. `latest` is the market
   * price that it was compared with.
   */
  onConfirm: (type: StopPriceType, text: string, latest: number | undefined) => void;
}

/**
 * Titles of the sheet itself. The label of the input uses `priceTitles`, the same names as the
 * rows on the page.
 */
const titles: Readonly<Record<StopPriceType, string>> = {
  'stop-profit': 'modified_trade_stop_profit_price',
  'stop-loss': 'modified_trade_stop_loss_price',
};

const DEFAULT_DECIMALS = 6;

/** The price at which the bot is liquidated; 0 if it can't be, or before it has started. */
const liquidationPriceOf = (order: ExchangeOrder): number => {
  // Only leveraged grids are looked up. Any other bot yields undefined here, and so 0 below.
  const grid = isLeveragedGrid(order.orderType) ? getGridInnerOrder(order) : undefined;
  return grid?.liquidatedPrice ?? 0;
};

/** The sheet that changes a price at which a running bot stops by itself. */
export const ModifyPriceView = ({
  type,
  orderInfo,
  symbolInfo,
  ticker,
  paramExtraInfo,
  onCancel,
  onConfirm,
}: ModifyPriceViewProps) => {
  const $st = useStr();
  const theme = useTheme();
  const { text: textColour, textSoft } = coloursOf(theme);
  const price = paramExtraInfo[type];
  // Read only on the first render, so later renders don't overwrite what the user types. A price
  // of 0 or undefined leaves the input empty.
  const [text, setText] = useState(price ? decimalText(price) : '');
  const [latest, setLatest] = useState(ticker?.latest);

  // Subscribes once per opened sheet and unsubscribes when it closes, so no state is set
  // afterwards.
  useEffect(() => {
    const subscription = orderTickerPrice.events.subscribe((next) => setLatest(next.latest));
    return () => subscription.unsubscribe();
  }, []);

  // A missing trend counts as long, both for the checks and for the title of the net price.
  const { trend = GRID_TREND.long, averageCost } = parseProOrder(orderInfo) ?? {};
  const priceText = (value: number) =>
    NumberCommonUtils.effectiveDecimal(value, symbolInfo?.precision ?? DEFAULT_DECIMALS);
  // The order of the steps matters. Removing a price needs no market price, so it is handled
  // before the test for `latest`; any other price can't be checked until a ticker has arrived.
  const confirm = () => {
    // The user removes the price by entering 0.
    if (new SafeDecimal(text).isZero()) {
      onConfirm(type, '', latest);
      return;
    }
    if (!latest) {
      toast($st('tips_loading_ticker'));
      return;
    }
    // Stays blank while the take-profit price is edited, so the checks get only the price that is
    // being changed and not the other one stored in the order.
    const stopLoss = type === 'stop-loss' ? text : '';
    // Formatted with the pair's precision, like the prices in the rows of this sheet.
    const liquidationPrice = priceText(liquidationPriceOf(orderInfo));
    // Both checks report a problem by throwing, and the thrown value becomes the text of the
    // notice. The return in the catch block keeps a refused price from reaching `onConfirm`.
    try {
      GridTradingUtils.checkTakeProfitAndStopLostForRunningOrder(
        trend,
        latest,
        $st,
        type === 'stop-profit' ? text : '',
        stopLoss,
      );
      GridTradingUtils.checkStopLossBeforeLiquidation(
        stopLoss,
        { trend, quote: orderInfo.quote, liquidationPrice },
        $st,
      );
    } catch (validationError) {
      showNotice({ content: String(validationError), ok: $st('button_ok') }).subscribe();
      return;
    }
    // Passes on the text as typed, not a parsed number, together with the market price that the
    // checks have just used.
    onConfirm(type, text, latest);
  };

  // A value of 0 or undefined shows as "--", without the quote coin.
  const row = (id: string, value?: number) => (
    <View style={styles.row}>
      <PText style={[styles.text, { color: textSoft }]}>{$st(id)}</PText>
      <PText style={[styles.text, { color: textColour }]}>
        {value ? `${priceText(value)} ${orderInfo.quote}` : '--'}
      </PText>
    </View>
  );
  return (
    <View style={styles.page}>
      <SheetTitle title={$st(titles[type])} />
      <SheetScrollView style={styles.scroll}>
        <ClearInput
          value={text}
          onTextChanged={setText}
          label={`${$st(priceTitles[type])} (${orderInfo.quote})`}
          labelBG={coloursOf(theme).surface}
          precision={symbolInfo?.precision}
        />
        {row('grid_current_price', latest)}
        {averageCost ? row(netPriceTitleId(trend), averageCost) : null}
      </SheetScrollView>
      <FSAActionFooter
        cancelText={$st('discard_title')}
        commitText={$st('confirm_title')}
        onCancel={onCancel}
        onCommit={confirm}
        enableCommit
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1, paddingTop: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, marginTop: 14 },
  text: { fontSize: 13, lineHeight: 18 },
});
