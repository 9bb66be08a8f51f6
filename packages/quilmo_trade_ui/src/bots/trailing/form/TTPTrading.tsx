import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FormPage } from '../../create/FormPage';
import { useSingleRun } from '../../create/useSingleRun';
import { TTPTradingItem } from './TTPTradingItem';
import { TTPTradingSelector } from './TTPTradingSelector';
import { EMPTY_INPUTS, useTrailingStopInputs } from './trailingStopInputs';
import { getBuyRequest, getSellRequest } from './trailingStopRequest';

const { sell } = ExchangeOrderSide;

interface TTPTradingProps extends BaseTradingProps {
  /** Whether the bot may also buy the coins that it sells. */
  TTPType: 'sell' | 'both';
}

/**
 * The creation form of the bot that sells once the price has fallen from its highest. It is the
 * older form: exchanges offer either this bot or those of `TrailingBuySell`.
 */
export const TTPTrading = ({ TTPType, ...form }: TTPTradingProps) => {
  const { themeData, $st, symbol, exchangeOrder } = form;
  const onlySells = TTPType === 'sell';
  const [inputs, change] = useTrailingStopInputs(form, onlySells ? exchangeOrder : undefined);
  const run = useSingleRun(() => change(EMPTY_INPUTS));
  const side = onlySells ? sell : inputs.side;

  const create = () => {
    const build = side === sell ? getSellRequest : getBuyRequest;
    const trailingStopLimitParam = buildRequestOrToast([], () => build(inputs[side], form), $st);
    if (trailingStopLimitParam) run(() => createBotWithNote(form, { trailingStopLimitParam }));
  };

  return (
    <FormPage>
      {!onlySells && (
        <TTPTradingSelector
          themeData={themeData}
          $st={$st}
          base={symbol.baseDisplay}
          side={side}
          onTypeChanged={(chosen) => change({ side: chosen })}
        />
      )}
      <TTPTradingItem
        key={side}
        {...form}
        side={side}
        inputs={inputs[side]}
        onInputsChanged={(changes) => change({ [side]: { ...inputs[side], ...changes } })}
        onCreateOrder={create}
      />
    </FormPage>
  );
};
