/*
 * Lets the user change the coins and percentages of a running basket. The coins that the bot holds
 * are loaded into local state, the editor changes that state, and the confirm button validates it
 * before a sheet asks once more. Only the commit from that sheet calls the service. Success closes
 * the sheet and the page, while a failure shows a toast and leaves both open for another try.
 */
import {
  type ExchangeOrder,
  isAnswerLost,
  memberOf,
  SafeDecimal,
  SmartRebalanceSubType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { SmartRebalanceMinInvestPerCoin, type SRCoinEntry } from '@kestrelvane/trade_processors';
import { type Str, useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { take } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast, toastAnswerLost } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useOneAtATime } from '../../../kit/hooks/useOneAtATime';
import { useRouteParams } from '../../../kit/host/useRouteParams';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../../kit/text/Constants';
import { refusalText } from '../../money/botRefusal';
import { MAX_COINS } from '../choose/useCoinSelection';
import { sumsToOne } from '../coins/coinFractions';
import { SRChangeCoinsView } from '../coins/SRChangeCoinsView';
import { useHeldCoins } from '../coins/useHeldCoins';
import { SRCoinModifyDisplay } from './SRCoinModifyDisplay';

interface ChangeCoinsParams {
  order: ExchangeOrder;
  tradeAPI: TradeAPIImpl;
}

const MIN_COINS = 2;

/**
 * The error text if a running basket can't hold these coins. Each coin needs a minimum investment.
 */
const validateCoins = (
  coins: readonly SRCoinEntry[],
  { exchangeSROrder: bot }: ExchangeOrder,
  $st: Str,
): string | undefined => {
  // The sum is checked first, since the other checks look only at the number of coins.
  if (!sumsToOne(coins)) return $st('smart_rebalance_percent_can_not_more_than_one');
  if (bot) {
    // The worth of the basket, divided by the minimum for a coin and rounded down, is the number
    // of coins it can pay for. With a minimum of 100, a worth of 450 gives 4.
    const max = SafeDecimal.add(bot.totalInvest, bot.totalProfit)
      .div(SmartRebalanceMinInvestPerCoin)
      .floor();
    // This must come before the comparison with the chosen coins. A basket that can't pay for two
    // coins has no valid choice, so advice to pick fewer would not help.
    if (max.lessThan(MIN_COINS)) {
      const min = String(MIN_COINS * SmartRebalanceMinInvestPerCoin);
      return $st('sr_order_change_coins_low_balance', { min });
    }
    if (max.lessThan(coins.length)) {
      return $st('sr_order_change_coins_too_more', { max: max.toFixed() });
    }
  }
  // Reached if the money suffices or the order has no bot data. Here the choice itself is too
  // small.
  return coins.length < MIN_COINS
    ? $st('smart_rebalance_coin_need_more', { min: MIN_COINS })
    : undefined;
};

const INVESTMENT_EXCEEDED = -60006;

/**
 * A lost answer is handled first, because the change may have been made and must not be reported
 * as refused. The exceeded investment has its own text, and refusalText words the other failures.
 */
const toastFailure = (failure: unknown, $st: Str): void => {
  if (isAnswerLost(failure)) toastAnswerLost($st('transfer_answer_lost'));
  else if (memberOf(failure, 'code') === INVESTMENT_EXCEEDED) {
    toast($st('sr_order_change_coins_invest_exceed'));
  } else toast(refusalText(failure, $st));
};

const ChangeCoins = ({ order, tradeAPI }: ChangeCoinsParams) => {
  const $st = useStr();
  const { page } = useColours();
  const navigation = useNavigation();
  const sheet = useAppSheet();
  const guard = useOneAtATime();
  // Empty until the held coins are loaded, and then the single source for the editor, the
  // validation and the request.
  const [coins, setCoins] = useState<SRCoinEntry[]>([]);
  const bot = order.exchangeSROrder;
  // The held coins are requested only for baskets of many coins. For other orders the hook gets
  // undefined.
  const hasManyCoins = bot?.subType === SmartRebalanceSubType.multi_coins;
  useHeldCoins(hasManyCoins ? bot : undefined, tradeAPI, (held) =>
    // Leaves out coins that the exchange no longer lists: the bot can't buy them.
    setCoins(held.filter(({ symbol }) => symbol)),
  );

  const commit = (): void => {
    // The service gets just the base coin and the percentage of each entry, not the whole symbol.
    const portfolio = coins.map(({ symbol, percent }) => ({ base: symbol?.base ?? '', percent }));
    // The guard lets one request run at a time, so two quick presses in the sheet change the coins
    // once.
    guard(() =>
      withProgress(() => tradeAPI.smartRebalanceUpdatePortfolio(order.id, portfolio).pipe(take(1))),
    ).subscribe({
      next: () => {
        sheet.dismissAll();
        // The user may have left the page before the answer arrived.
        if (navigation.isFocused()) navigation.goBack();
      },
      error: (failure) => toastFailure(failure, $st),
    });
  };
  // Validates again on the press, because the button's error state covers only the sum of the
  // percentages. The sheet gets the coins as they are now, and its commit sends the same list.
  const confirm = () => {
    Keyboard.dismiss();
    const validationError = validateCoins(coins, order, $st);
    if (validationError) {
      toast(validationError);
      return;
    }
    sheet.present(
      StackBottomSheetType.custom,
      <SRCoinModifyDisplay portfolio={coins} onCommit={commit} />,
    );
  };

  return (
    <FormScrollView style={{ backgroundColor: page }} contentContainerStyle={styles.form}>
      <SRChangeCoinsView
        coins={coins}
        maxCount={MAX_COINS}
        tradeAPI={tradeAPI}
        onCoinsChanged={setCoins}
      />
      <TradeButton text={$st('trade_enter')} isError={!sumsToOne(coins)} onPress={confirm} />
    </FormScrollView>
  );
};

export const SRChangeCoinsPage = () => {
  const { order, tradeAPI } = useRouteParams<ChangeCoinsParams>();
  // Without both route parameters there is nothing to edit, and the form is not mounted.
  return order && tradeAPI && <ChangeCoins order={order} tradeAPI={tradeAPI} />;
};

const styles = StyleSheet.create({
  form: { padding: 15, paddingBottom: Constants.bottomOffset, gap: 18 },
});
