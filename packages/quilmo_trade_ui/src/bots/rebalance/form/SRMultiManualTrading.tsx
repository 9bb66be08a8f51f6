/*
 * Lets the user build a basket freely and creates a bot from it. The coins live in `useBasket` and
 * the rebalancing rule in this component, which passes the rule into the basket, so `params`
 * covers both. The starting values come either from the stored position of the switch or from a
 * copied bot, whose coins arrive later, once the pairs are loaded. The coin list and the advanced
 * settings edit the same coins through `setCoins`.
 */
import { type SmartRebalanceMode, SmartRebalanceSubType } from '@kestrelvane/trade_lib';
import { SmartRebalanceProcessor } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { Constants } from '../../../kit/text/Constants';
import { asInput } from '../../create/asInput';
import type { CopiedBasket } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { sumsToOne } from '../coins/coinFractions';
import { SRChangeCoinsView } from '../coins/SRChangeCoinsView';
import { useHeldCoins } from '../coins/useHeldCoins';
import type { BasketFormProps } from './BasketFormProps';
import { BasketInvestment } from './BasketInvestment';
import { SRAdvancedSetting } from './SRAdvancedSetting';
import { EVERY_FIVE_MINUTES, type RebalanceRule, useBasket } from './useBasket';

const { SR_MULTI_MANUAL_REBALANCE_ENABLE } = LocalStorageKeys;

/**
 * The trigger price that the form copies for a coin; empty if the copied bot has started already.
 */
const triggerOf = ({ coins, isConditionAndNotTriggered }: CopiedBasket, index: number) => {
  // `index` counts without the removed coins, so `coins` has to be the list that `useHeldCoins`
  // hands back. In the bot's own list BTC, OLD, ETH, with OLD removed, index 1 would give ETH the
  // price of OLD.
  const { condition, conditionDirection } = coins[index] ?? {};
  // Price and direction belong together: if either is missing, neither is copied. A direction of 1
  // becomes the text "1".
  return isConditionAndNotTriggered && condition && conditionDirection
    ? { condition: asInput(condition), condition_direction: String(conditionDirection) }
    : {};
};

/**
 * A bot that doesn't say whether it rebalances counts as one that does; only an explicit `false`
 * switches the rule off. A missing mode or parameter falls back to the five-minute rule.
 */
const ruleOf = ({
  rebalanceEnabled,
  rebalanceTriggerType = EVERY_FIVE_MINUTES.mode,
  rebalanceParam,
}: CopiedBasket): RebalanceRule => ({
  isOn: rebalanceEnabled !== false,
  mode: rebalanceTriggerType,
  param: String(rebalanceParam ?? EVERY_FIVE_MINUTES.param),
});

/**
 * The creation form for a basket whose coins, percentages and rebalancing rule the user chooses.
 */
export const SRMultiManualTrading = ({ onCreateOrder, ...form }: BasketFormProps) => {
  const { $st, tradeAPI, balance, exchangeOrder } = form;
  const [rule, setRule] = useState({ ...EVERY_FIVE_MINUTES, isOn: false });
  // Builds on the latest rule, not on the rendered one. A change of mode makes two calls in one
  // press, first the mode and then its parameter, and the second would otherwise undo the first.
  const changeRule = (changes: Partial<RebalanceRule>) =>
    setRule((last) => ({ ...last, ...changes }));
  const basket = useBasket(SmartRebalanceSubType.multi_coins, balance.usdtAvailable, rule);
  const { params, setCoins, clearInvestment } = basket;
  const { validCoins, emptyErrors, investState } = params;

  const copied = exchangeOrder?.exchangeSROrder;
  // The last argument turns this off for a copied bot, whose own rule must not give way to the
  // stored switch.
  useRestoreChoice(
    SR_MULTI_MANUAL_REBALANCE_ENABLE,
    (text) => setRule((last) => ({ ...last, isOn: text === 'true' })),
    !copied,
  );
  useHeldCoins(copied, tradeAPI, (coins, bot) => {
    // Adds the trigger prices to the coins before they enter the basket, so that both arrive in
    // one update.
    setCoins(coins.map((coin) => ({ ...coin, ...triggerOf(bot, coin.index) })));
    setRule(ruleOf(bot));
  });

  const create = () => {
    const smartRebalance = buildRequestOrToast(
      emptyErrors,
      () => SmartRebalanceProcessor.getCreateOrderRequest(params, $st),
      $st,
    );
    if (!smartRebalance) return;
    onCreateOrder({ smartRebalance }, validCoins).subscribe({
      next: clearInvestment,
      error: () => {},
    });
  };

  // The fractions have to add up to exactly 1. With 0.335, 0.33 and 0.34 the sum is 1.005, and the
  // button keeps its error look.
  const isReady =
    investState.state === 'normal' && emptyErrors.length === 0 && sumsToOne(validCoins);
  return (
    <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
      <SRChangeCoinsView
        coins={validCoins}
        maxCount={params.maxCount}
        tradeAPI={tradeAPI}
        onCoinsChanged={setCoins}
      />
      <BasketInvestment basket={basket} />
      <SRAdvancedSetting
        coins={validCoins}
        onCoinsChanged={setCoins}
        isRebalanceOpen={rule.isOn}
        onIsRebalanceOpenChanged={(isOn) => {
          changeRule({ isOn });
          // Remembers the user's own choice as "true" or "false", the text that the restoring code
          // above compares with. A rule copied from a bot is not stored.
          LocalStorageTool.set(SR_MULTI_MANUAL_REBALANCE_ENABLE, String(isOn));
        }}
        rebalanceParam={rule.param}
        onRebalanceParamChange={(param) => changeRule({ param })}
        rebalanceMode={rule.mode}
        onRebalanceModeChange={(mode: SmartRebalanceMode) => changeRule({ mode })}
      />
      <TradeButton text={$st('trade_create')} isError={!isReady} onPress={create} />
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  form: { padding: 15, paddingBottom: Constants.bottomOffset, gap: 18 },
});
