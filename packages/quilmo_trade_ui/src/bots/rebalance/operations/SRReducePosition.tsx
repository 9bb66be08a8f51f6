/*
 * Lets the user withdraw money from a running basket. The limits come from the order itself: the
 * maximum from its worth and its number of coins, the minimum from its kind. A valid amount goes
 * to the transfer hook with the direction 'out'.
 */
import {
  type ExchangeOrder,
  SafeDecimal,
  SmartRebalanceSubType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { SmartRebalanceMinInvestPerCoin } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { InvestmentSheet } from './InvestmentSheet';
import { useInvestmentTransfer } from './useInvestmentTransfer';

interface SRReducePositionProps {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  /**
   * Whether the basket can be valued, because the prices of its coins are known. Otherwise only the
   * service knows how much can be withdrawn.
   */
  isPriced: boolean;
}

/**
 * The largest amount that can be withdrawn: the minimum investment of each coin stays in the bot.
 */
export const withdrawable = ({ exchangeSROrder: bot }: ExchangeOrder): string => {
  if (!bot) return '0';
  // Deleted coins need no minimum. A basket worth 400 with three coins and a minimum of 100 can
  // give 100, and with one of them deleted 200.
  const coinCount = bot.coins.filter(({ isDeleted }) => !isDeleted).length;
  const available = SafeDecimal.add(bot.totalInvest, bot.totalProfit).sub(
    coinCount * SmartRebalanceMinInvestPerCoin,
  );
  // After losses the worth can be below the sum of the minimums, and the result would be negative.
  return available.greaterThan(0) ? available.toFixed() : '0';
};

const minWithdrawal = ({ exchangeSROrder: bot }: ExchangeOrder): string => {
  if (!bot) return '0';
  return bot.subType === SmartRebalanceSubType.double_coins ? '5' : '20';
};

export const SRReducePosition = ({ order, tradeApi, isPriced }: SRReducePositionProps) => {
  const $st = useStr();
  const { isSubmitting, submit } = useInvestmentTransfer({ order, tradeApi, direction: 'out' });
  const { quote } = order;
  // Undefined turns off the check against the maximum but does not block the form, unlike the
  // unknown balance when money is added.
  const max = isPriced ? withdrawable(order) : undefined;
  const min = minWithdrawal(order);
  const minAmountText = $st('fsa_order_reduce_position_range_min', { min: `${min}${quote}` });

  const validate = (input: string): string | undefined => {
    const amount = new SafeDecimal(input);
    // The maximum is checked before the minimum. If it is the smaller of the two, for example 10
    // against 20, no amount passes: 15 fails here and 8 fails below.
    if (max !== undefined && amount.greaterThan(max)) {
      return $st('sr_order_reduce_position_max', { max, quote });
    }
    return amount.lessThan(min) ? $st('sr_order_reduce_position_min', { value: min }) : undefined;
  };

  // The title of the maximum row reuses the error text with both of its figures left empty.
  return (
    <InvestmentSheet
      title={$st('fsa_order_operation_reduce_position')}
      label={`${$st('sr_order_reduce_position_total_need')} ${minAmountText}`}
      hint={$st('sr_reduce_position_des')}
      max={max}
      maxTitle={$st('sr_order_reduce_position_max', { max: '', quote: '' })}
      coin={quote}
      validate={validate}
      isBlocked={isSubmitting}
      onSubmit={submit}
    />
  );
};
