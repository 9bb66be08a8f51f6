/*
 * Lets the user add money to a running basket, up to the USDT balance that the host app reports.
 * The balance stream sets the maximum, the maximum drives both the validation and the blocking of
 * the form, and a valid amount goes to the transfer hook with the direction 'in'.
 */
import {
  decimalText,
  type ExchangeOrder,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { useIsLate } from '../../../kit/feedback/useIsLate';
import type { OrderCardHost } from '../../card/OrderCardProps';
import { InvestmentSheet } from './InvestmentSheet';
import { MONEY_DECIMALS, useInvestmentTransfer } from './useInvestmentTransfer';

interface SRAddPositionProps extends Pick<OrderCardHost, 'tradeBalanceObserve'> {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
}

const USDT = 'USDT';

/**
 * The available USDT balance. Undefined until it is loaded. An update without a USDT row keeps the
 * last balance.
 */
const useAvailableMoney = (
  observeBalances: SRAddPositionProps['tradeBalanceObserve'],
): string | undefined => {
  // Stays undefined if the host gives no balance stream, and then the form remains blocked.
  const [available, setAvailable] = useState<string>();
  useEffect(() => {
    const subscription = observeBalances?.().subscribe({
      next: (rows) => {
        const row = rows.find(({ currency }) => currency === USDT);
        // A first update without a USDT row means a balance of '0'. After a balance of 100, the
        // same update keeps '100'.
        setAvailable((last) => (row ? decimalText(row.available) : (last ?? '0')));
      },
      // A failed stream keeps the last balance. If none had arrived, the hint about a long wait
      // explains the blocked form.
      error: () => {},
    });
    // The effect runs again if the host passes another function, so the old subscription must end
    // first.
    return () => subscription?.unsubscribe();
  }, [observeBalances]);
  return available;
};

export const SRAddPosition = ({ tradeBalanceObserve, order, tradeApi }: SRAddPositionProps) => {
  const $st = useStr();
  const max = useAvailableMoney(tradeBalanceObserve);
  const { isSubmitting, submit } = useInvestmentTransfer({ order, tradeApi, direction: 'in' });
  // Nothing can be added until the balance is known.
  const isBalanceLate = useIsLate(max === undefined);
  const { quote } = order;
  // The lower limit is only text, for example "0USDT". The validation below compares with the
  // maximum alone.
  const minAmountText = $st('fsa_order_add_position_range_min', { min: `0${quote}` });
  return (
    <InvestmentSheet
      title={$st('fsa_order_operation_add_position')}
      label={`${$st('fsa_order_add_position_total_need')} ${minAmountText}`}
      hint={$st(isBalanceLate ? 'loading_takes_long' : 'sr_add_position_des')}
      max={max}
      maxTitle={$st('sr_order_add_position_max')}
      coin={quote}
      validate={(amount) =>
        max !== undefined && new SafeDecimal(amount).greaterThan(max)
          ? $st('fsa_order_add_position_max', {
              max: NumberCommonUtils.formatterDecimalToStr(max, MONEY_DECIMALS),
              quote,
            })
          : undefined
      }
      isBlocked={isSubmitting || max === undefined}
      onSubmit={submit}
    />
  );
};
