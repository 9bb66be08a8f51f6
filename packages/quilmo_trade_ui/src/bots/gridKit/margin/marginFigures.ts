import {
  type DecimalInput,
  type ExchangeOrder,
  ExchangeOrderType,
  GRID_TREND,
  type InnerOrderInfo,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

interface MarginBot {
  order: Pick<ExchangeOrder, 'orderType' | 'base' | 'quote'>;
  grid: InnerOrderInfo;
  latest: number;
}

const isFutureGrid = ({ orderType }: MarginBot['order']) =>
  orderType === ExchangeOrderType.gridFuture;

/**
 * Whether the bot's debt is counted in the base coin. Futures positions have no loan coin: their
 * debt is counted in the quote coin.
 */
const isLoanInBase = ({ order, grid }: MarginBot): boolean =>
  !isFutureGrid(order) && grid.loanCoin === order.base;

export const isMarginInBase = ({ order, grid }: Omit<MarginBot, 'latest'>): boolean => {
  if (order.orderType === ExchangeOrderType.gridLeverageShort) return true;
  return order.orderType === ExchangeOrderType.gridLoan && grid.trend === GRID_TREND.long;
};

interface Coins {
  base: DecimalInput;
  quote: DecimalInput;
}

/** What both amounts are worth together, counted in the base coin or in the quote coin. */
const worthIn = (inBase: boolean, { base, quote }: Coins, latest: number): SafeDecimal =>
  inBase ? SafeDecimal.div(quote, latest).add(base) : SafeDecimal.mul(base, latest).add(quote);

const debtOf = (bot: MarginBot): Coins => {
  const debt = SafeDecimal.add(bot.grid.loanAmount, bot.grid.interestAmount);
  return isLoanInBase(bot) ? { base: debt, quote: 0 } : { base: 0, quote: debt };
};

/**
 * The margin level: the value of the bot's coins divided by its debt. `added` is the margin that
 * the user wants to add, or to take out if negative. The level is 0 for a bot without debt.
 */
export const marginLevel = (bot: MarginBot, added: SafeDecimal | number = 0): SafeDecimal => {
  const { order, grid, latest } = bot;
  if (isFutureGrid(order) || grid.loanAmount === 0) return new SafeDecimal(0);
  const marginInBase = isMarginInBase(bot);
  const holdings = {
    base: SafeDecimal.add(grid.baseAmount, marginInBase ? added : 0),
    quote: SafeDecimal.add(grid.quoteAmount, marginInBase ? 0 : added),
  };
  const inBase = isLoanInBase(bot);
  return worthIn(inBase, holdings, latest).div(worthIn(inBase, debtOf(bot), latest));
};

/**
 * How much margin the user can take out. The margin level must stay safe, and only margin that was
 * put in can be taken out.
 */
export const withdrawableMargin = (bot: MarginBot): SafeDecimal => {
  const { grid, latest } = bot;
  const inBase = isMarginInBase(bot);
  const debt = debtOf(bot);
  // The coins that a safe margin level doesn't need. One of the amounts may be negative.
  const spareCoins = {
    base: SafeDecimal.sub(grid.baseAmount, SafeDecimal.mul(debt.base, grid.safeRiskDegree)),
    quote: SafeDecimal.sub(grid.quoteAmount, SafeDecimal.mul(debt.quote, grid.safeRiskDegree)),
  };
  const spare = worthIn(inBase, spareCoins, latest);
  return SafeDecimal.min(spare, inBase ? grid.baseMargin : grid.quoteMargin);
};
