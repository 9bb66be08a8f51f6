import {
  type ExchangeSymbol,
  type GRID_TREND,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { volumePerGrid } from './gridVolume';
import { findLiquidationPrice } from './liquidationPrice';
import type { PriceLadder } from './priceLadder';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * A grid on borrowed coins. With leverage the user invests `earnCoin`, and the bot borrows more of
 * the same coin. With a loan the user pledges `earnCoin`, and the bot borrows and trades the pair's
 * other coin.
 */
export interface BorrowedGrid {
  isLoan: boolean;
  earnCoin: string;
  debtCoin: string;
  leverageRate: number;
  startPrice: string;
  symbol: ExchangeSymbol;
}

export const decimalsOf = (coin: string, { base, amount, precision }: ExchangeSymbol): number =>
  coin === base ? amount : precision;

/** The amount that the bot borrows for a pledge; `undefined` without a price. */
function loanFor(pledge: string, grid: BorrowedGrid): SafeDecimal | undefined {
  const { earnCoin, debtCoin, leverageRate, startPrice, symbol } = grid;
  if (earnCoin === debtCoin || !new SafeDecimal(startPrice).greaterThan(0)) return undefined;
  const value = SafeDecimal.mul(pledge, leverageRate);
  return debtCoin === symbol.base ? value.div(startPrice) : value.mul(startPrice);
}

const writeDebt = (debt: SafeDecimal | undefined, { debtCoin, symbol }: BorrowedGrid): string =>
  debt ? formatterDecimalToStr(debt, decimalsOf(debtCoin, symbol)) : '';

/** The maximum that the user's coins allow the bot to borrow, and the maximum investment. */
export function borrowedAvailable(
  earnAvailable: string,
  grid: BorrowedGrid,
): { debtAvailable: string; totalAvailable: string } {
  if (grid.isLoan) {
    return {
      debtAvailable: writeDebt(loanFor(earnAvailable, grid), grid),
      totalAvailable: earnAvailable,
    };
  }
  const debt = SafeDecimal.sub(grid.leverageRate, 1).mul(earnAvailable);
  const debtAvailable = writeDebt(debt, grid);
  return {
    debtAvailable,
    totalAvailable: formatterDecimalToStr(
      SafeDecimal.add(earnAvailable, debtAvailable),
      decimalsOf(grid.earnCoin, grid.symbol),
    ),
  };
}

/** The user's own part of an investment and the borrowed one; both "" for an empty investment. */
export function splitInvest(
  invest: string,
  grid: BorrowedGrid,
): { earnInvest: string; debtInvest: string } {
  if (!invest) return { earnInvest: '', debtInvest: '' };
  if (grid.isLoan) {
    return { earnInvest: invest, debtInvest: writeDebt(loanFor(invest, grid), grid) };
  }
  const earnInvest = formatterDecimalToStr(
    SafeDecimal.div(invest, grid.leverageRate),
    decimalsOf(grid.earnCoin, grid.symbol),
    SafeDecimal.ROUND_CEIL,
  );
  return { earnInvest, debtInvest: writeDebt(SafeDecimal.sub(invest, earnInvest), grid) };
}

/** The coins that the grid trades, its debt, and the coins that the user pledges for it. */
function fundsOf(invest: string, grid: BorrowedGrid) {
  if (grid.isLoan) {
    const loan = loanFor(invest, grid) ?? new SafeDecimal(0);
    return { traded: loan, tradedCoin: grid.debtCoin, debt: loan, pledge: invest };
  }
  const own = SafeDecimal.div(invest, grid.leverageRate);
  return {
    traded: new SafeDecimal(invest),
    tradedCoin: grid.earnCoin,
    debt: SafeDecimal.sub(invest, own),
    pledge: '',
  };
}

interface InvestedGrid {
  ladder: PriceLadder | undefined;
  trend: GRID_TREND;
  invest: string;
  /**
   * The grid is liquidated when its coins are worth less than this multiple of its debt; "" until
   * known.
   */
  liquidationBar: string;
}

/**
 * The liquidation price as text; "" when there is none. It is also "" until `liquidationBar` is
 * known: a price without it would look safer than it is.
 */
export function liquidationPriceOf(
  { ladder, trend, invest, liquidationBar }: InvestedGrid,
  grid: BorrowedGrid,
): string {
  if (liquidationBar === '') return '';
  const { symbol, earnCoin, startPrice } = grid;
  const { traded, tradedCoin, debt, pledge } = fundsOf(invest, grid);
  const [base, quote] = tradedCoin === symbol.base ? [traded, 0] : [0, traded];
  const [pledgeBase, pledgeQuote] = earnCoin === symbol.base ? [pledge, ''] : ['', pledge];
  const funds = {
    perVolume: volumePerGrid(ladder, base, quote, startPrice),
    debt,
    liquidationBar: isNonZeroNumber(liquidationBar) ? liquidationBar : 1,
    pledgeBase,
    pledgeQuote,
  };
  return findLiquidationPrice(ladder, trend, funds, symbol);
}
