import {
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

const debtOf = ({ loanAmount, interestAmount }: InnerOrderInfo): SafeDecimal =>
  SafeDecimal.add(loanAmount, interestAmount);

/**
 * The margin level: the value of the bot's coins divided by its debt. `added` is the margin that
 * the user wants to add, or to take out if negative. The level is 0 for a bot without debt.
 */
export const marginLevel = (bot: MarginBot, added: SafeDecimal | number = 0): SafeDecimal => {
  const { order, grid, latest } = bot;
  if (isFutureGrid(order) || grid.loanAmount === 0) return new SafeDecimal(0);
  const marginInBase = isMarginInBase(bot);
  const base = SafeDecimal.add(grid.baseAmount, marginInBase ? added : 0);
  const quote = SafeDecimal.add(grid.quoteAmount, marginInBase ? 0 : added);
  const holdings = isLoanInBase(bot) ? base.add(quote.div(latest)) : quote.add(base.mul(latest));
  return holdings.div(debtOf(grid));
};

/**
 * How much margin the user can take out. The margin level must stay safe, and only margin that was
 * put in can be taken out.
 */
export const withdrawableMargin = (bot: MarginBot): SafeDecimal => {
  const { grid, latest } = bot;
  const debt = debtOf(grid).mul(grid.safeRiskDegree);
  const loanInBase = isLoanInBase(bot);
  if (isMarginInBase(bot)) {
    const spare = SafeDecimal.div(grid.quoteAmount, latest)
      .add(grid.baseAmount)
      .sub(loanInBase ? debt : debt.div(latest));
    return SafeDecimal.min(spare, grid.baseMargin);
  }
  const spare = SafeDecimal.mul(grid.baseAmount, latest)
    .add(grid.quoteAmount)
    .sub(loanInBase ? debt.mul(latest) : debt);
  return SafeDecimal.min(spare, grid.quoteMargin);
};

/** How far the liquidation price is from the latest price, in per cent. Negative if it is lower. */
export const liquidationDistance = ({ grid, latest }: MarginBot): SafeDecimal =>
  SafeDecimal.div(grid.liquidatedPrice, latest).sub(1).mul(100);
