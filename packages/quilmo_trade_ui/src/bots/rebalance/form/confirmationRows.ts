/*
 * Turns a creation request and its coins into the translated rows of the confirmation sheet. The
 * investment comes first, then the rebalancing rule, then one row for each coin with a trigger
 * price.
 */
import {
  formatPercent,
  SafeDecimal,
  SmartRebalanceMode,
  type SmartRebalanceParam,
} from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import type { ConfirmationRow } from './SecondCheckSheet';

const MINUTES_PER_HOUR = 60;

/** Formats an interval, like "5Minute" or "4Hour". */
const periodText = (seconds: string, $st: Str): string => {
  // "300" becomes 5 and stays in minutes. "3600" gives exactly 60, which is no longer less than an
  // hour's minutes, so it reads as 1 hour; "14400" gives 240 and reads as 4 hours.
  const minutes = SafeDecimal.div(seconds, 60);
  return minutes.lessThan(MINUTES_PER_HOUR)
    ? `${minutes.toFixed()}${$st('strateg_Min')}`
    : `${minutes.div(MINUTES_PER_HOUR).toFixed()}${$st('strateg_Hour')}`;
};

const ruleText = (request: SmartRebalanceParam, $st: Str): string => {
  // A missing parameter becomes an empty text instead of "undefined", so the next line can treat
  // it like a disabled rule.
  const param = String(request.rebalance_param || '');
  if (!request.rebalance_enabled || !param) return $st('sr_rules_modify_by_time_interval_none');
  // The mode decides the unit of `param`: seconds here, a fraction such as "0.005" below.
  if (request.rebalance_trigger_type === SmartRebalanceMode.periodic) {
    return $st('sr_rebalance_strategy_mode', { value: periodText(param, $st) });
  }
  return $st('sr_enter_alert_trigger_threshold_desc', { percent: formatPercent(param) });
};

export const investmentRow = (
  { investment, quote }: SmartRebalanceParam,
  $st: Str,
): ConfirmationRow => ({ key: $st('trade_investment'), value: `${investment} ${quote}` });

/**
 * Coins without a trigger price get no row. A trigger of "90" with the quote "USDT" reads
 * "90USDT", without the space that the investment has.
 */
export const confirmationRows = (
  request: SmartRebalanceParam,
  coins: readonly SRCoinEntry[],
  $st: Str,
): ConfirmationRow[] => [
  investmentRow(request, $st),
  { key: $st('sr_rebalance_mode'), value: ruleText(request, $st) },
  ...coins
    .filter(({ condition }) => condition)
    .map(({ symbol, condition }) => ({
      key: `${symbol?.baseDisplay} ${$st('trade_conditional')}`,
      value: `${condition}${request.quote}`,
    })),
];
