import {
  type CreateOrderRequest,
  type ExchangeOrderType,
  type Pair,
  SafeDecimal,
  type SmartTradeParams,
  SmartTradeType,
} from '@kestrelvane/trade_lib';

/** The value of an order, in the quote coin of a pair. */
interface Investment {
  investment: number;
  pricingPair: Pair;
}

const smartTradeInvestment = ({ smart_type, buy, trigger, amount }: SmartTradeParams) => {
  if (smart_type === SmartTradeType.smart_trade_sell_only) return SafeDecimal.mul(trigger, amount);
  // For a purchase at the market price, `amount` counts the quote coins to spend.
  return buy === '0' ? new SafeDecimal(amount) : SafeDecimal.mul(buy, amount);
};

/**
 * The investment that the dialog for the bot's note mentions; undefined for bot types whose dialog
 * mentions none.
 */
export const investmentForNote = (
  { smartTradeParams, smartRebalance }: CreateOrderRequest,
  orderType: ExchangeOrderType,
): Investment | undefined => {
  if (orderType === 'smart_trade' && smartTradeParams) {
    const { base, quote } = smartTradeParams;
    return {
      investment: smartTradeInvestment(smartTradeParams).toNumber(),
      pricingPair: { base, quote },
    };
  }
  if (orderType === 'smart_rebalance' && smartRebalance) {
    return {
      investment: new SafeDecimal(smartRebalance.investment).toNumber(),
      pricingPair: { base: 'BTC', quote: 'USDT' },
    };
  }
  return undefined;
};
