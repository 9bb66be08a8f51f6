import { type ExchangeSymbol, GRID_TYPE, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import type { CopiedGrid, CopiedOrder } from '../../create/BaseTradingProps';
import { typedFigure } from '../../create/typedFigure';
import type { ClassicGridType } from './classicGridTypes';

/** What the user has typed and chosen. */
export interface ManualInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  invest: string;
  /** The part of what is available, from 0 to 1. */
  slider: number;
  source: EditSource;
  triggerPrice: string;
  stopLoss: string;
  takeProfit: string;
  gridType: GRID_TYPE;
  useAllCoins: boolean;
  slippage: string;
}

/** What belongs to one bot and goes with it; the other choices stay for the next. */
export const NO_FIGURES = {
  lowerPrice: '',
  upperPrice: '',
  count: '',
  invest: '',
  slider: 0,
  source: 'text',
  triggerPrice: '',
  stopLoss: '',
  takeProfit: '',
} as const satisfies Partial<ManualInputs>;

export const FIRST_INPUTS: ManualInputs = {
  ...NO_FIGURES,
  gridType: GRID_TYPE.arithmetic,
  useAllCoins: false,
  slippage: '',
};

/** Another kind of investment: a figure that stands there would mean something else. */
export const investing = (useAllCoins: boolean) =>
  ({ useAllCoins, invest: '', source: 'text' }) as const satisfies Partial<ManualInputs>;

const copiedGridOf = (order: CopiedOrder, orderType: ClassicGridType): CopiedGrid | undefined => {
  if (orderType === 'short_grid') return order.exchangeShortGridOrder;
  if (orderType === 'grid_pro') return order.exchangeGridProOrder;
  return order.exchangeGridV3Order ?? order.exchangeGridProOrder;
};

/** Investment and slippage limit are the user's own. */
const withCopied = (
  inputs: ManualInputs,
  order: CopiedOrder,
  orderType: ClassicGridType,
): ManualInputs => {
  const grid = copiedGridOf(order, orderType);
  if (!grid) return inputs;
  const otherCoin = orderType === 'short_grid' ? grid.initQuoteAmount : grid.initBaseAmount;
  const useAllCoins = Boolean(otherCoin);
  return {
    ...inputs,
    ...(useAllCoins !== inputs.useAllCoins && investing(useAllCoins)),
    lowerPrice: typedFigure(grid.low),
    upperPrice: typedFigure(grid.high),
    count: typedFigure(grid.number),
    stopLoss: typedFigure(grid.stop),
    takeProfit: typedFigure(grid.trailing),
    triggerPrice: grid.isConditionAndNotTriggered ? typedFigure(grid.condition) : '',
    gridType: grid.gridType ?? inputs.gridType,
  };
};

/** What the inputs are made for. */
export interface InputsOrigin {
  symbol: ExchangeSymbol;
  tradeAPI: TradeAPIImpl;
  exchangeOrder?: CopiedOrder;
  orderType: ClassicGridType;
}

const isSamePair = (one: InputsOrigin, other: InputsOrigin) =>
  one.symbol.symbol === other.symbol.symbol && one.tradeAPI === other.tradeAPI;

const isSameCopy = (one: InputsOrigin, other: InputsOrigin) =>
  one.exchangeOrder === other.exchangeOrder && one.orderType === other.orderType;

export const isSameOrigin = (one: InputsOrigin, other: InputsOrigin) =>
  isSamePair(one, other) && isSameCopy(one, other);

/** Figures for another pair or key say nothing here; a bot to copy brings its own. */
export const followOrigin = (
  inputs: ManualInputs,
  origin: InputsOrigin,
  last?: InputsOrigin,
): ManualInputs => {
  const kept = last && isSamePair(last, origin) ? inputs : { ...inputs, ...NO_FIGURES };
  return !origin.exchangeOrder || (last && isSameCopy(last, origin))
    ? kept
    : withCopied(kept, origin.exchangeOrder, origin.orderType);
};
