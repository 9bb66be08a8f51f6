/*
 * Shows one form for both sides and turns its inputs into a smart trade request. The raw inputs
 * live in useTrailingInputs; on each render useUserParams combines them with the balances and the
 * symbol into params. The investment field, slider, figures and errors are drawn from params, and
 * create builds the request from the same object, so what is sent matches what is shown. Edits go
 * back through change, which closes the loop.
 */
import { ExchangeOrderSide, ExchangeOrderType, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { TrailingBuySellProcessor, type TrailingUserParams } from '@kestrelvane/trade_processors';
import { coloursOf, type Str } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { PText } from '../../../kit/text/PText';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { FormPage } from '../../create/FormPage';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { EMPTY_INPUTS, useTrailingInputs } from './trailingInputs';

const { smartTrade } = ExchangeOrderType;
/**
 * The tags are made from this list and a press returns an index into it, so the order here decides
 * which figure a tag fills in.
 */
const PERCENTS = ['5', '10', '15'];

/**
 * The satisfies clause makes a missing side a compile error, while the text keys keep their
 * literal types.
 */
const TEXTS = {
  buy: {
    percent: 'trade_max_rebound',
    invest: 'trade_purchase_volume',
    volume: 'trade_espected_buy_in',
  },
  sell: {
    percent: 'trailing_stop_limit_place_holder_trailing_percent',
    invest: 'trailing_stop_limit_order_sell_quantity',
    volume: 'trade_volume',
  },
} as const satisfies Record<ExchangeOrderSide, object>;

/** A short error for an investment outside its range; "" for a valid one. */
const investmentError = (
  { investState: { state, min, max }, investUnit }: TrailingUserParams,
  $st: Str,
) => {
  if (state === 'normal') return '';
  // Every state other than normal and large is reported with the minimum.
  const limitText =
    state === 'large'
      ? $st('trade_invest_range_max', { max })
      : $st('trade_invest_range_min', { min });
  return `${limitText} ${investUnit}`;
};

interface TrailingBuySellProps extends BaseTradingProps {
  side: ExchangeOrderSide;
}

/**
 * The creation form of the bots that buy when the price rises from its lowest, or sell when it
 * falls from its highest.
 */
export const TrailingBuySell = ({ side, ...props }: TrailingBuySellProps) => {
  // The service treats trailing buys and trailing sells as smart trades.
  const form = { ...props, orderType: smartTrade };
  const { themeData, $st, symbol, ticker, balance } = form;
  const { baseDisplay, quote, precision } = symbol;
  const colours = coloursOf(themeData);
  const texts = TEXTS[side];
  // A purchase is invested in quote coins and its volume is shown in base coins; a sale is the
  // other way round.
  const isBuy = side === ExchangeOrderSide.buy;

  const [inputs, change] = useTrailingInputs(form);
  // The reset covers the slider and the source as well as the texts, so no old slider position can
  // determine the next investment.
  const run = useSingleRun(() => change(EMPTY_INPUTS));
  // The text and the slider are two ways to enter one investment, and source tells which was used
  // last. The field and the slider both show the result, not their own raw input, which keeps them
  // in step.
  const params = TrailingBuySellProcessor.useUserParams(
    side,
    inputs.trigger,
    inputs.percent,
    inputs.slider,
    inputs.invest,
    inputs.source,
    balance.baseAvailable,
    balance.quoteAvailable,
    symbol,
    smartTrade,
  );
  const { investUnit, investPrecision, emptyErrors, volume } = params;
  // An investment handed back by this hook is stored as text, so it replaces a value that came
  // from the slider.
  useKeepInvestment(
    inputs.source,
    { invest: params.invest, totalAvailable: params.balance },
    (invest) => change({ invest, source: 'text' }),
  );

  // The button can be pressed while it is marked as an error; the user then gets the message for
  // the failed check. Without a request nothing runs, and the inputs stay as they are.
  const create = () => {
    const smartTradeParams = buildRequestOrToast(
      emptyErrors,
      () => TrailingBuySellProcessor.getCreateOrderRequest(params, $st),
      $st,
    );
    if (smartTradeParams) run(() => createBotWithNote(form, { smartTradeParams }));
  };

  // An empty string means a valid investment. The same value replaces the field's label, colours
  // the field and slider, and marks the button.
  const investError = investmentError(params, $st);
  const warning = investError ? colours.warning : undefined;
  const minText = $st('trade_invest_range_min', { min: params.minInvest });
  // The side is part of the key, so React mounts a new page when the side changes and drops state
  // held inside the fields. The inputs themselves live above the page and are not reset by the
  // key.
  return (
    <FormPage key={`TrailingBuySell_${side}`}>
      <LabelInput2
        label={`${$st('order_trigger_price')} (${quote})`}
        value={inputs.trigger}
        onTextChanged={(trigger) => change({ trigger })}
        precision={precision}
        tag={[$st('trade_current_price_button')]}
        onSelectTagIndex={() =>
          change({ trigger: NumberCommonUtils.formatterDecimalToStr(ticker.latest, precision) })
        }
      />
      <LabelInput2
        label={`${$st(texts.percent)} (%)`}
        value={inputs.percent}
        onTextChanged={(percent) => change({ percent })}
        precision={1}
        tag={PERCENTS.map((figure) => `${figure}%`)}
        onSelectTagIndex={(index) => change({ percent: PERCENTS[index] })}
      />
      <LabelInput2
        label={investError || `${$st(texts.invest)} (${investUnit}, ${minText})`}
        tintColor={warning}
        value={params.invest}
        onTextChanged={(invest) => change({ invest, source: 'text' })}
        precision={investPrecision}
        tag={[$st('trade_all')]}
        onSelectTagIndex={() => change({ invest: params.balance, source: 'text' })}
      />
      <FractionSlider
        title={$st(texts.invest)}
        fraction={params.investSlider}
        isInvalid={warning !== undefined}
        onMoved={(slider) => change({ slider, source: 'slider' })}
      />
      <FigureRow
        title={`${$st('grid_balance_available')}:`}
        value={`= ${params.balance} ${investUnit}`}
      />
      <FigureRow
        title={`${$st(texts.volume)}:`}
        value={isBuy ? `${volume} ${baseDisplay}` : `= ${volume} ${quote}`}
      />
      {isBuy && (
        <PText style={[styles.note, { color: colours.textSoft }]}>
          {$st('trade_trailing_buy_espected_volume_desc')}
        </PText>
      )}
      <TradeButton
        text={$st('trade_create')}
        isError={emptyErrors.length > 0 || investError !== ''}
        onPress={create}
      />
    </FormPage>
  );
};

const styles = StyleSheet.create({
  note: { fontSize: 12, lineHeight: 18 },
});
