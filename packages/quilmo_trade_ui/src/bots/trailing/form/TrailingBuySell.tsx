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
import { NO_FIGURES, useTrailingInputs } from './trailingInputs';

const { smartTrade } = ExchangeOrderType;
const PERCENTS = ['5', '10', '15'];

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

/** What is wrong with the investment, in a few words; "" when nothing is. */
const investNote = (
  { investState: { state, min, max }, investUnit }: TrailingUserParams,
  $st: Str,
) => {
  if (state === 'normal') return '';
  const bound =
    state === 'large'
      ? $st('trade_invest_range_max', { max })
      : $st('trade_invest_range_min', { min });
  return `${bound} ${investUnit}`;
};

interface TrailingBuySellProps extends BaseTradingProps {
  side: ExchangeOrderSide;
}

/** The creation form of the bots that buy after the price has turned up, or sell after it has turned down. */
export const TrailingBuySell = ({ side, ...props }: TrailingBuySellProps) => {
  // The service knows both as kinds of a smart trade.
  const form = { ...props, orderType: smartTrade };
  const { themeData, $st, symbol, ticker, balance } = form;
  const { baseDisplay, quote, precision } = symbol;
  const colours = coloursOf(themeData);
  const texts = TEXTS[side];
  const isBuy = side === ExchangeOrderSide.buy;

  const [inputs, change] = useTrailingInputs(form);
  const run = useSingleRun(() => change(NO_FIGURES));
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
  useKeepInvestment(
    inputs.source,
    { invest: params.invest, totalAvailable: params.balance },
    (invest) => change({ invest, source: 'text' }),
  );

  const create = () => {
    const smartTradeParams = buildRequestOrToast(
      emptyErrors,
      () => TrailingBuySellProcessor.getCreateOrderRequest(params, $st),
      $st,
    );
    if (smartTradeParams) run(() => createBotWithNote(form, { smartTradeParams }));
  };

  const note = investNote(params, $st);
  const warning = note ? colours.warning : undefined;
  const least = $st('trade_invest_range_min', { min: params.minInvest });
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
        label={note || `${$st(texts.invest)} (${investUnit}, ${least})`}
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
        theme={themeData}
        title={`${$st('grid_balance_available')}:`}
        value={`= ${params.balance} ${investUnit}`}
      />
      <FigureRow
        theme={themeData}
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
        isError={emptyErrors.length > 0 || note !== ''}
        onPress={create}
      />
    </FormPage>
  );
};

const styles = StyleSheet.create({
  note: { fontSize: 12, lineHeight: 18 },
});
