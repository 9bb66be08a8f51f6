import { ExchangeOrderSide, NumberCommonUtils, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useNumberFormat } from '@kestrelvane/ui_base';
import type { BaseTradingProps } from '../../bots/create/BaseTradingProps';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { useTappedPrice } from '../panel/useTappedPrice';
import { type OrderFields, type SideContext, withFraction, withInput } from './orderFields';

type Form = Pick<BaseTradingProps, 'symbol' | 'balance'> & { tradeAPI: TradeAPIImpl };

/** The state of the panel that buys, or of the one that sells. */
export interface SidePanel {
  side: ExchangeOrderSide;
  fields: OrderFields;
  /** The available balance with its coin: "12.5 USDT". */
  available: string;
  setInput: (input: Partial<Pick<OrderFields, 'price' | 'quantity'>>) => void;
  setFraction: (fraction: number) => void;
}

const { buy, sell } = ExchangeOrderSide;

/**
 * The inputs of a form that has a panel to buy and a panel to sell. A price tapped in the order
 * book fills both panels. They are emptied when the user selects another pair or exchange key.
 * `clear` empties them after an order, and then shows `clearedVolume` as their volume.
 */
export const useOrderSides = (
  { symbol, balance, tradeAPI }: Form,
  { clearedVolume }: { clearedVolume: string },
) => {
  const format = useNumberFormat();
  const empty: OrderFields = { price: '', quantity: '', volume: '0', fraction: 0 };
  const [inputs, change] = useFormInputs({ pair: symbol.symbol, tradeAPI }, () => ({
    buy: empty,
    sell: empty,
  }));

  const panels = [buy, sell].map((side): SidePanel => {
    const isBuy = side === buy;
    const spendable = isBuy ? balance.quoteAvailable : balance.baseAvailable;
    const coin = isBuy ? symbol.quote : symbol.baseDisplay;
    const context: SideContext = { isBuy, spendable, basePrecision: symbol.amount ?? 4, format };
    const fields = inputs[side];
    return {
      side,
      fields,
      available: `${NumberCommonUtils.toBalance(spendable)} ${coin}`,
      setInput: (input) => change({ [side]: withInput(fields, input, context) }),
      setFraction: (fraction) => change({ [side]: withFraction(fields, fraction, context) }),
    };
  });

  useTappedPrice((price) => {
    for (const { setInput } of panels) setInput({ price });
  });

  const clear = () => {
    const cleared = { ...empty, volume: clearedVolume };
    change({ buy: cleared, sell: cleared });
  };
  return { panels, clear };
};
