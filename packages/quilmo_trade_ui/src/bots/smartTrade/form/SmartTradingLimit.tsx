/*
 * Collects the inputs of a smart trade with a fixed purchase price and sends them as a request for
 * a new bot. Every edit goes into `inputs`, from which `useSmartTrade` derives the figures, the
 * limits and the list of errors on each render; the fields and the request both use these results.
 * The amount and the trailing distance can each come from a text field or a slider, and their
 * source fields record which of the two was used last.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { SmartTradeProcessor } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { Keyboard } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { FormNote, FormTitle } from './FormTexts';
import { EMPTY_INPUTS, useSmartTradeInputs } from './smartTradeInputs';
import { TakeProfitFields } from './TakeProfitFields';
import { useSmartTrade } from './useSmartTrade';

/**
 * The form of a smart trade that buys at a given price, and sells at the market when it reaches the
 * take-profit or the stop-loss price.
 */
export const SmartTradingLimit = (props: BaseTradingProps) => {
  const { themeData, $st, symbol, ticker } = props;
  const { baseDisplay, quote, precision, amount: amountDecimals } = symbol;
  const { inputs, change, setTrailing } = useSmartTradeInputs(props);
  // `EMPTY_INPUTS` has no `isTrailing`, so clearing the form after a creation leaves the trailing
  // switch as the user set it.
  const run = useSingleRun(() => change(EMPTY_INPUTS));
  const params = useSmartTrade(props, inputs);
  const { amountState, emptyErrors } = params;
  // When the hook hands back an amount, it is stored as text with the source "text", so from then
  // on the text counts and no longer the slider's position.
  useKeepInvestment(
    inputs.amountSource,
    // The price is part of `totalAvailable`, because it decides how many coins the balance can buy.
    { invest: params.amount, totalAvailable: `${params.balance}/${params.price}` },
    (input) => change({ amount: input, amountSource: 'text' }),
  );
  // The same for the trailing distance, whose upper limit shifts with the prices; the limit stands
  // where the balance stood above.
  useKeepInvestment(
    inputs.trailingSource,
    { invest: params.trailingPercentText, totalAvailable: params.maxTrailingPercent },
    (trailing) => change({ trailing, trailingSource: 'text' }),
  );

  const create = () => {
    // With a required input missing, the user gets a message that names it, such as the stop loss,
    // and there is no request. An entered "0" for the stop loss passes, while an empty field does
    // not.
    const smartTradeParams = buildRequestOrToast(
      emptyErrors,
      () => SmartTradeProcessor.getCreateOrderRequest(params, ticker, $st),
      $st,
    );
    if (!smartTradeParams) return;
    Keyboard.dismiss();
    // `run` lets one creation go on at a time. This form ignores its result, so a second press
    // meanwhile gives no message of its own.
    run(() => createBotWithNote(props, { smartTradeParams }));
  };

  const colours = coloursOf(themeData);
  const minText = $st('trade_invest_range_min', { min: params.minAmount });
  // The label doubles as the error message: outside the allowed range it names the limit that was
  // crossed, in place of the field's usual title.
  const amountLabel = {
    normal: `${$st('trade_buy_amount')} (${baseDisplay}, ${minText})`,
    large: `${$st('trade_invest_almost')}${amountState.max}`,
    small: $st('trade_invest_range_min', { min: amountState.min }),
  }[amountState.state];
  // The amount field shows `params.amount` and not `inputs.amount`, because after a move of the
  // slider the amount is a derived figure.
  return (
    <>
      <LabelInput2
        label={`${$st('trade_buy_price')}(${quote})`}
        value={inputs.buyPrice}
        onTextChanged={(buyPrice) => change({ buyPrice })}
        precision={precision}
        tag={[$st('trade_current_price_button')]}
        onSelectTagIndex={() =>
          change({ buyPrice: NumberCommonUtils.formatterDecimalToStr(ticker.latest, precision) })
        }
      />
      <LabelInput2
        label={amountLabel}
        tintColor={amountState.state === 'normal' ? undefined : colours.warning}
        value={params.amount}
        onTextChanged={(input) => change({ amount: input, amountSource: 'text' })}
        precision={amountDecimals}
      />
      <FractionSlider
        title={$st('trade_buy_amount')}
        fraction={params.amountPercent}
        onMoved={(amountSlider) => change({ amountSlider, amountSource: 'slider' })}
      />
      <FigureRow title={$st('grid_balance_available')} value={`${params.balance} ${quote}`} />
      <FigureRow title={$st('trade_vol')} value={`= ${params.volume} ${quote}`} />
      <TakeProfitFields
        form={props}
        params={params}
        onInputsChanged={change}
        onTrailingChanged={setTrailing}
      />
      <FormTitle text={$st('stop_loss_on_low')} />
      <LabelInput2
        label={`${$st('trade_stop_loss')} (${quote}, ${$st('trade_no_use_set_zero')})`}
        value={inputs.stopLoss}
        onTextChanged={(stopLoss) => change({ stopLoss })}
        precision={precision}
      />
      <FormNote text={$st('trade_stop_loss_buy_market_order_desc')} />
      <TradeButton text={$st('trade_create')} isError={emptyErrors.length > 0} onPress={create} />
    </>
  );
};
