import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { DCATradeUtils, TWAPTradeUtils } from '@kestrelvane/trade_processors';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBotWithNote } from '../../create/createBot';
import { FormPage } from '../../create/FormPage';
import { useSingleRun } from '../../create/useSingleRun';
import { TWAPTradingItem } from './TWAPTradingItem';
import { EMPTY_INPUTS, useTWAPInputs } from './twapInputs';

const { buy, sell } = ExchangeOrderSide;

/** The creation form of the bot that buys or sells a volume in equal slices. */
export const TWAPTrading = (props: BaseTradingProps) => {
  const { themeData, $st, market, symbol, tradeAPI, balance } = props;
  const { base, quote, baseDisplay, precision, precisionCost } = symbol;
  const [limits] = DCATradeUtils.useLimitData(tradeAPI, market, symbol);
  const [{ side, ...sides }, change] = useTWAPInputs(props);
  const run = useSingleRun(() => change(EMPTY_INPUTS));

  // A purchase spends quote coins, a sale spends base coins.
  const funds =
    side === buy
      ? {
          balance: balance.quoteAvailable,
          unit: quote,
          // Some exchanges give no decimals for costs (`precisionCost` is 0): the decimals of
          // prices are used for them.
          precision: precisionCost || precision,
          minValue: limits?.cost?.min ?? 0,
        }
      : {
          balance: balance.baseAvailable,
          unit: baseDisplay,
          precision: symbol.amount,
          minValue: limits?.amount?.min ?? 0,
        };

  const create = (times: number, total: number, interval: number) => {
    const error = TWAPTradeUtils.checkLocalError(
      times,
      total,
      Number(funds.minValue),
      funds.balance,
      funds.precision,
      funds.unit,
      side,
      $st,
    );
    // The user needs no message: the field with the size of a slice shows the error by its colour.
    if (error) return;
    const order = { total_volume: total, total_times: times, side, interval };
    run(() => createBotWithNote(props, { twapParam: { type: 'twap', base, quote, ...order } }));
  };

  return (
    <FormPage>
      <SwitchTabBar
        useAnim
        height={46}
        leftTitle={$st('trade_buy')}
        rightTitle={$st('trade_sell')}
        value={side === buy ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => change({ side: item === SwitchTabItem.left ? buy : sell })}
      />
      <TWAPTradingItem
        key={side}
        themeData={themeData}
        $st={$st}
        side={side}
        baseDisplay={baseDisplay}
        {...funds}
        inputs={sides[side]}
        onInputsChanged={(inputs) => change({ [side]: { ...sides[side], ...inputs } })}
        onCreateOrder={create}
      />
    </FormPage>
  );
};
