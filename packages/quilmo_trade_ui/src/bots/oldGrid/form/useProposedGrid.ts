import {
  type AIGridStrategy,
  type FormFigure,
  GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { GridTradingUtils, GridUtils } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { useFormInputs } from '../../create/useFormInputs';

export interface ProposedGridProps extends BaseTradingProps {
  /** What the service proposes, if anything. */
  aiItem?: AIGridStrategy;
  /** A fraction; "" until known. */
  fee: FormFigure;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/** The least that a grid takes moves with the price: the share starts this much above it. */
const BUFFER_ABOVE_MINIMUM = 0.02;

interface Chosen {
  /** Of all that the user holds; absent until the user has moved the slider. */
  fraction?: number;
}
const noChoice = (): Chosen => ({ fraction: undefined });

/** The service's proposal in figures, with the share of the balance that it gets. */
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
  const fraction = chosen.fraction ?? Math.min(suggested, 1);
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
    /** What the grid takes at least, if it gets less. */
    missedMinimum: new SafeDecimal(invest).lessThan(minimum) ? `${minimum}(${quote})` : undefined,
    setFraction: (next: number) => change({ fraction: next }),
    /** Another tap must not create the same bot again: the user chooses anew. */
    clear: () => change({ fraction: 0 }),
  };
};
