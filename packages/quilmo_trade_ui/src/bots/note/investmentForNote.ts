import {
  type CreateOrderRequest,
  type ExchangeOrderType,
  type Pair,
  SafeDecimal,
  type SmartTradeParams,
  SmartTradeType,
} from '@kestrelvane/trade_lib';

/** What an order is worth in the quote coin of a pair. */
interface Investment {
  investment: number;
  pricingPair: Pair;
}

const smartTradeWorth = ({ smart_type, buy, trigger, amount }: SmartTradeParams) => {
  if (smart_type === SmartTradeType.smart_trade_sell_only) return SafeDecimal.mul(trigger, amount);
  // A buy at the market price: the amount is what is spent.
  return buy === '0' ? new SafeDecimal(amount) : SafeDecimal.mul(buy, amount);
};

/** The worth that the note prompt names; other types of orders are asked about without it. */
export const investmentForNote = (
  { smartTradeParams, smartRebalance }: CreateOrderRequest,
  orderType: ExchangeOrderType,
): Investment | undefined => {
  if (orderType === 'smart_trade' && smartTradeParams) {
    const { base, quote } = smartTradeParams;
    return {
      investment: smartTradeWorth(smartTradeParams).toNumber(),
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
