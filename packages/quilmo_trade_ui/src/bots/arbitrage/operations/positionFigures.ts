import {
  type DecimalInput,
  type ExchangeOrder,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/**
 * The largest part of a position that can be withdrawn, in per cent: the bot goes on with the rest.
 */
export const MAX_WITHDRAWAL_PERCENT = 90;

const DEFAULT_DECIMALS = 8;

/** Cuts an amount to the decimals of the market that accepts more of them. */
export const tradableAmount = (
  amount: DecimalInput,
  spot: ExchangeSymbol | undefined,
  swap: ExchangeSymbol | undefined,
): string => {
  const decimals = [spot, swap].map((symbol) => symbol?.amount || DEFAULT_DECIMALS);
  return NumberCommonUtils.formatterDecimalToStr(amount, Math.max(...decimals));
};

/** The amount of coins that the short contract hedges. */
export const hedgedPosition = ({ exchangeFSAOrder: bot }: ExchangeOrder): SafeDecimal =>
  bot
    ? SafeDecimal.min(new SafeDecimal(bot.swapPosition).abs(), bot.spotPosition)
    : new SafeDecimal(0);

/** The smallest amount that can be withdrawn, as a percentage of the hedged position. */
export const minPercent = (minAmount: string, hedged: SafeDecimal): SafeDecimal =>
  hedged.isZero() ? new SafeDecimal(100) : SafeDecimal.div(minAmount, hedged).mul(100);
