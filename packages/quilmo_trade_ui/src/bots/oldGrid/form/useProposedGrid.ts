import {
  type AIGridStrategy,
  GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { GridTradingUtils, GridUtils } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { useFormInputs } from '../../create/useFormInputs';
import type { ExchangeFee } from './useOldGrid';

export interface ProposedGridProps extends BaseTradingProps, ExchangeFee {
  /** The grid that the service proposes; absent when it proposes none. */
  aiItem?: AIGridStrategy;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * How far the proposed investment lies above the minimum, as a fraction of the balance. The minimum
 * moves with the price, and may rise before the user creates the bot.
 */
const BUFFER_ABOVE_MINIMUM = 0.02;

/**
 * The largest fraction of the balance that can be invested. The rest stays free, because the price
 * moves while the bot starts.
 */
const MAX_FRACTION = 0.95;

interface Chosen {
  /** The fraction of the user's balance to invest; absent until the user has moved the slider. */
  fraction?: number;
}
const noChoice = (): Chosen => ({ fraction: undefined });

/**
 * The parameters of the grid that the service proposes, and the fraction of the balance to invest.
 */
export const useProposedGrid = (form: ProposedGridProps) => {
  const { symbol, ticker, balance, market, tradeAPI, aiItem, fee } = form;
  const { quote, precision } = symbol;
  const { baseAvailable, quoteAvailable } = balance;
  const [chosen, change] = useFormInputs({ pair: symbol.symbol, tradeAPI }, noChoice);

  const high = formatterDecimalToStr(aiItem?.high, precision);
  const low = formatterDecimalToStr(aiItem?.low, precision);
  const number = String(aiItem?.grid_count ?? 0);
  const { arithmetic } = GRID_TYPE;
  const profits = GridTradingUtils.useProfitPerGrid(arithmetic, high, low, number, fee);

  const balances = [baseAvailable, quoteAvailable] as const;
  const total = GridUtils.useTotalBalance(...balances, ticker.latest);
  const [worth, parts] = GridUtils.useBalanceDisplay(tradeAPI, ...balances, total, symbol);
  const minInvest = GridUtils.useMinTotalBalance(
    aiItem,
    symbol,
    ticker,
    ...balances,
    tradeAPI,
    market,
  );

  const suggested =
    minInvest && total ? SafeDecimal.div(minInvest, total).add(BUFFER_ABOVE_MINIMUM).toNumber() : 0;
  const fraction = Math.min(chosen.fraction ?? suggested, MAX_FRACTION);
  const invest = formatterDecimalToStr(SafeDecimal.mul(total, fraction), precision);
  const minimum = formatterDecimalToStr(minInvest, precision, SafeDecimal.ROUND_CEIL);
  return {
    high,
    low,
    number,
    profits,
    balanceText: `${worth} ${parts}`,
    fraction,
    invest,
    /** The minimum investment, if the user has chosen less; undefined otherwise. */
    missedMinimum: new SafeDecimal(invest).lessThan(minimum) ? `${minimum}(${quote})` : undefined,
    setFraction: (next: number) => change({ fraction: next }),
    /** Sets the investment to 0, so that another tap doesn't create the same bot again. */
    clear: () => change({ fraction: 0 }),
  };
};
