/*
 * Lets the user choose when a running basket rebalances: after a time interval, after a deviation,
 * or not at all. The tab selects the kind of rule, optionsOf builds the rows for it, and a press
 * turns the chosen row into a request. The sheet closes without waiting for the answer, and
 * changeRules hands the new rule to the caller only once the service has accepted it.
 */
import {
  type ExchangeOrder,
  formatPercent,
  SmartRebalanceMode,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { type Str, useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { take } from 'rxjs';
import { toast } from '../../../kit/feedback/toast';
import { useOnce } from '../../../kit/hooks/useOnce';
import { SwitchTabBar, SwitchTabItem } from '../../../kit/selectors/SwitchTabBar';
import { OptionRow } from '../../../kit/sheets/OptionRow';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { TitledSheet } from '../../../kit/sheets/TitledSheet';
import { PText } from '../../../kit/text/PText';
import { refusalText } from '../../money/botRefusal';
import { DEVIATIONS, PERIODS } from '../form/rebalanceOptions';

/**
 * Stands in timeValue where an interval or a deviation would be. It also serves as the row's key
 * and never goes to the service.
 */
const NO_REBALANCE = 'none';

export interface SRRuleOption {
  name: string;
  type: SmartRebalanceMode;
  /**
   * What triggers the rebalancing: an interval in seconds, a deviation as a fraction, or "none".
   */
  timeValue: string;
}

const { periodic, threshold } = SmartRebalanceMode;

/**
 * Both tabs end with this option. It carries the type of its tab, so that it fits the same shape
 * as the real rules.
 */
const noRebalanceOption = (type: SmartRebalanceMode, $st: Str): SRRuleOption => ({
  name: $st('sr_rules_modify_by_time_interval_none'),
  type,
  timeValue: NO_REBALANCE,
});

const optionsOf = (type: SmartRebalanceMode, $st: Str): SRRuleOption[] => {
  // Deviations are kept as fractions for the service and turned into a percentage just for the
  // name.
  if (type === threshold) {
    const options = DEVIATIONS.map((timeValue) => {
      const period = formatPercent(timeValue);
      return { name: $st('sr_rules_modify_by_percent_interval', { period }), type, timeValue };
    });
    return [...options, noRebalanceOption(type, $st)];
  }
  // The service gets param, while the name is built from the figure and its unit, so the two
  // describe the same interval in different forms.
  const options = PERIODS.map(({ param, figure: period, unit }, index) => {
    const time = $st(unit === 'minute' ? 'grid_order_lasting_minute' : 'grid_order_lasting_hour');
    const name = $st('sr_rules_modify_by_time_interval', { period, time });
    // The recommendation goes to the first entry, so a new order of PERIODS moves it to another
    // interval.
    const isAdvised = index === 0;
    return {
      name: isAdvised ? `${name}(${$st('recommendation')})` : name,
      type,
      timeValue: param,
    };
  });
  return [...options, noRebalanceOption(type, $st)];
};

interface SRRulesModifyProps {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  /** Called with the new rule after the service has accepted it. */
  changeRules: (option: SRRuleOption) => void;
  /** The rule by which the bot rebalances at present. */
  defaultRule: SRRuleOption;
}

/**
 * The sheet that changes when a running basket rebalances. A press on an option applies it at once.
 */
export const SRRulesModify = ({
  order,
  tradeApi,
  changeRules,
  defaultRule,
}: SRRulesModifyProps) => {
  const $st = useStr();
  const { textSoft } = useColours();
  const sheet = useAppSheet();
  // Opens on the tab of the present rule. Any type other than periodic opens the right tab.
  const [tab, setTab] = useState(
    defaultRule.type === periodic ? SwitchTabItem.left : SwitchTabItem.right,
  );
  const type = tab === SwitchTabItem.left ? periodic : threshold;

  // The sheet slides away under the pointer: a second click would choose another rule.
  const choose = useOnce((option: SRRuleOption) => {
    // Switching off sends the flag alone. An interval or deviation needs the flag, the type and
    // the value together.
    const rule =
      option.timeValue === NO_REBALANCE
        ? { rebalance_enabled: false }
        : {
            rebalance_enabled: true,
            rebalance_trigger_type: option.type,
            rebalance_param: option.timeValue,
          };
    // The subscription is not tied to the component, so the callbacks still run after the sheet
    // has closed.
    tradeApi
      .modifySRRules(rule, order.orderType, order.id)
      .pipe(take(1))
      .subscribe({
        // The caller learns of the new rule here and not on the press, so a refused change leaves
        // its old rule in place.
        next: () => {
          changeRules(option);
          toast($st('trade_changed_success'));
        },
        error: (failure) => toast(refusalText(failure, $st)),
      });
    // Runs right after the request has started. A failure therefore shows up as a toast, and
    // another try needs the sheet to be opened again.
    sheet.dismissAll();
  });

  // A row is marked by its timeValue alone, so a bot without rebalancing has its last row marked
  // on both tabs.
  return (
    <TitledSheet title={$st('sr_rules_modify_title')}>
      <SwitchTabBar
        useAnim
        value={tab}
        onSelected={setTab}
        leftTitle={$st('sr_rules_modify_by_time')}
        rightTitle={$st('sr_rules_modify_by_percent')}
      />
      <PText style={[styles.note, { color: textSoft }]}>
        {$st(type === periodic ? 'sr_rules_modify_by_time_des' : 'sr_rules_modify_by_percent_des')}
      </PText>
      <View role="radiogroup">
        {optionsOf(type, $st).map((option) => (
          <OptionRow
            key={option.timeValue}
            name={option.name}
            isChosen={option.timeValue === defaultRule.timeValue}
            onPress={() => choose(option)}
          />
        ))}
      </View>
    </TitledSheet>
  );
};

const styles = StyleSheet.create({ note: { marginTop: 10, fontSize: 12, lineHeight: 18 } });
