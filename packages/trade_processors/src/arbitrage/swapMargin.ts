import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderType,
  type LeverageConfigure,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { findLeverageConfigure } from '../futures/leverageLevels';

type RunningArbitrage = Pick<ExchangeOrder, 'orderType' | 'exchangeFSAOrder'>;

/**
 * The part of the bot's margin on the swap market that its position doesn't need at this price, so
 * that the user can withdraw it.
 */
function freeMargin(order: RunningArbitrage, markPrice: number): SafeDecimal | undefined {
  const bot = order.exchangeFSAOrder;
  if (order.orderType !== ExchangeOrderType.fsa || !bot || !markPrice) return undefined;
  const position = new SafeDecimal(bot.swapPosition);
  const unrealized = position.mul(new SafeDecimal(markPrice).minus(bot.swapOpenPrice));
  const needed = position.abs().mul(markPrice).div(bot.leverage);
  return new SafeDecimal(bot.swapInitMargin).plus(unrealized).minus(needed);
}

const wholeNumberText = (amount: SafeDecimal | undefined): string =>
  amount?.greaterThan(0) ? NumberCommonUtils.formatterDecimalToStr(amount, 0) : '0';

export const queryFSAMaxMarginWithDrawn = (order: RunningArbitrage, markPrice: number): string =>
  wholeNumberText(freeMargin(order, markPrice));

/**
 * The earned funding fees that the user can withdraw from the bot, at most the margin that its
 * position doesn't need.
 */
export function queryMaxProfitWithDrawn(order: RunningArbitrage, markPrice: number): string {
  const margin = freeMargin(order, markPrice);
  if (!margin) return '0';
  const { exchangeFSAOrder: bot } = order;
  const profit = new SafeDecimal(bot?.totalFundingFee).minus(bot?.profitWithdrawn);
  return wholeNumberText(SafeDecimal.min(margin, profit));
}

/**
 * The liquidation price that the bot's swap position would have with another margin; "" when there
 * is none.
 */
export function calcLiquidatePriceAfterMargin(
  { exchangeFSAOrder: bot }: RunningArbitrage,
  newMargin: number | string,
  configures: readonly LeverageConfigure[] | undefined,
  markPrice: number,
): string {
  if (!bot) return '';
  const position = new SafeDecimal(bot.swapPosition);
  const size = position.abs();
  const value = size.mul(markPrice);
  const configure = findLeverageConfigure(configures, bot.swapBase ?? '', bot.swapQuote ?? '');
  const level = [...(configure?.maintenance_margin_levels ?? [])]
    .sort((a, b) => Number(b.value) - Number(a.value))
    .find((each) => value.greaterThanOrEqualTo(each.value));
  if (!level) return decimalText(bot.liquidatedPrice);

  const side = position.lessThan(0) ? -1 : 1;
  const covered = size.mul(new SafeDecimal(level.ratio).minus(side));
  if (covered.isZero()) return '';
  const price = new SafeDecimal(newMargin)
    .minus(size.mul(bot.swapOpenPrice).mul(side))
    .div(covered);
  return price.greaterThan(0) ? price.toFixed() : '';
}

/**
 * The price at which the bot will next reduce its position by itself: the one at which its leverage
 * has grown by 2.
 */
export function useNextReducePositionPrice(order: RunningArbitrage | undefined): string {
  const bot = order?.exchangeFSAOrder;
  const size = new SafeDecimal(bot?.swapPosition).abs();
  if (!bot || size.isZero()) return '0';
  const maxLeverage = bot.leverage + 2;
  return new SafeDecimal(bot.swapInitMargin)
    .div(size)
    .plus(bot.swapOpenPrice)
    .mul(maxLeverage)
    .div(maxLeverage + 1)
    .toFixed();
}
