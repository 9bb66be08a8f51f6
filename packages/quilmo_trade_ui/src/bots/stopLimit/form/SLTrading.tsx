/*
 * Collects side, trigger, price and amount, and creates a stop-limit bot from them. On each
 * render, `SLProProcessor.useUserParams` turns the typed texts, the balances and the quota into
 * `params`, which decide the amount's label and the state of the button. A press runs `create`,
 * which builds the request from these same `params` and sends it through `run`; if no request can
 * be built, nothing is sent.
 */
import { ExchangeOrderSide, isNonZeroNumber, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { type LeverageCoinInfo, SLProProcessor } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { Keyboard } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { BalanceInfoRow } from '../../create/BalanceInfoRow';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FormPage } from '../../create/FormPage';
import { showLeverageCoinLimitInfo } from '../../create/showLeverageCoinLimitInfo';
import { type FormState, useFormInputs } from '../../create/useFormInputs';
import { useSingleRun } from '../../create/useSingleRun';

interface SLTradingProps extends BaseTradingProps {
  /** How much of a leveraged token the user may buy and hold; undefined for all other coins. */
  leverageCoinInfo?: LeverageCoinInfo;
}

/**
 * The figures stay as typed text, so that an unfinished entry such as "0." isn't changed while the
 * user types.
 */
interface SLInputs {
  side: ExchangeOrderSide;
  trigger: string;
  price: string;
  amount: string;
}

const { buy, sell } = ExchangeOrderSide;
/**
 * Has no `side`, so emptying the form with it leaves the user on the chosen tab.
 */
const EMPTY_INPUTS = { trigger: '', price: '', amount: '' };

interface Origin {
  pair: string;
}

/**
 * Gives the starting inputs for a pair. The figures start empty, since prices and quantities of
 * one pair don't fit another, but the side is carried over from `last` if there is one.
 */
const createInputs = (_pair: Origin, last?: FormState<SLInputs, Origin>): SLInputs => ({
  ...EMPTY_INPUTS,
  side: last?.inputs.side ?? buy,
});

/**
 * The creation form of the bot that places a limit order once a price is reached. No page of this
 * app offers it: for exchanges with such bots, the app shows `manual/sides/StopLimitTrading`.
 */
export const SLTrading = ({ leverageCoinInfo, ...form }: SLTradingProps) => {
  const { themeData, $st, symbol, ticker, balance, orderType } = form;
  const { baseDisplay, quote, precision } = symbol;
  const [{ side, ...inputs }, change] = useFormInputs({ pair: symbol.symbol }, createInputs);
  const run = useSingleRun(() => change(EMPTY_INPUTS));
  // The arguments go by position, and trigger, price and amount are all strings, so the type
  // checker won't notice if two of them are swapped.
  const params = SLProProcessor.useUserParams(
    side,
    inputs.trigger,
    inputs.price,
    inputs.amount,
    0,
    balance.baseAvailable,
    balance.quoteAvailable,
    symbol,
    orderType,
    balance.baseTotalBalance,
    leverageCoinInfo,
  );
  const { emptyErrors, investState } = params;

  const create = () => {
    // The check for zero is made on the formatted text, so a price that becomes zero at the pair's
    // precision also counts as unknown. It is then passed as undefined, because the request needs
    // a real market price to tell whether the price must rise or fall to the trigger: at 100, a
    // trigger of 99 means a fall.
    const latest = NumberCommonUtils.formatterDecimalToStr(ticker.latest, precision);
    const STProParams = buildRequestOrToast(
      emptyErrors,
      () =>
        SLProProcessor.getCreateOrderRequest(
          params,
          isNonZeroNumber(latest) ? latest : undefined,
          $st,
        ),
      $st,
    );
    // Stops before the keyboard is closed and before `run`, so the user can correct the figures at
    // once.
    if (!STProParams) return;
    Keyboard.dismiss();
    run(() => createBotWithNote(form, { STProParams }));
  };

  const isBuy = side === buy;
  // Both `large` and `small` colour the amount field as a warning and set `isError` on the button.
  const isAmountValid = investState.state === 'normal';
  // The label of the amount field doubles as its error message. A new value of `investState.state`
  // needs an entry here, or the field has no label.
  const amountLabel = {
    normal: `${$st(isBuy ? 'trade_buy_amount' : 'trade_sell_amount')}(${baseDisplay})`,
    large: `${$st('trade_invest_almost')}${investState.max}`,
    small: $st('trade_invest_range_min', { min: investState.min }),
  }[investState.state];
  // The quota tip appears only while buying a coin that has `leverageCoinInfo`, and so disappears
  // when the user switches to selling. Its unit is always USDT, whatever the quote coin of the
  // pair.
  return (
    <FormPage>
      <SwitchTabBar
        useAnim
        leftTitle={$st('trade_buy')}
        rightTitle={$st('trade_sell')}
        value={isBuy ? SwitchTabItem.left : SwitchTabItem.right}
        onSelected={(item) => change({ side: item === SwitchTabItem.left ? buy : sell })}
      />
      <LabelInput2
        label={`${$st('order_trigger_price')} (${quote})`}
        value={inputs.trigger}
        onTextChanged={(trigger) => change({ trigger })}
        precision={precision}
      />
      <LabelInput2
        label={`${$st(isBuy ? 'trade_buy_price' : 'trade_sell_price')}(${quote})`}
        value={inputs.price}
        onTextChanged={(price) => change({ price })}
        precision={precision}
      />
      <LabelInput2
        label={amountLabel}
        tintColor={isAmountValid ? undefined : coloursOf(themeData).warning}
        value={inputs.amount}
        onTextChanged={(input) => change({ amount: input })}
        precision={symbol.amount}
      />
      <BalanceInfoRow
        title={$st('grid_balance_available')}
        content={`${params.balance} ${params.balanceUnit}`}
        isShowTips={isBuy && leverageCoinInfo !== undefined}
        tipsShowText={`${leverageCoinInfo?.quota ?? 0} USDT`}
        onTipsPress={() => showLeverageCoinLimitInfo(leverageCoinInfo, $st, themeData)}
      />
      <TradeButton
        text={$st(isBuy ? 'trade_buy' : 'trade_sell')}
        isError={!isAmountValid || emptyErrors.length > 0}
        onPress={create}
      />
    </FormPage>
  );
};
