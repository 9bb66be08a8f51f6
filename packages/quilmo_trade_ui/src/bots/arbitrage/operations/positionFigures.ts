import {
  type DecimalInput,
  type ExchangeOrder,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/**
 * The largest part of a position that the user can withdraw, in per cent. The bot continues with
 * the rest.
 */
export const MAX_WITHDRAWAL_PERCENT = 90;

const DEFAULT_DECIMALS = 8;

/**
 * Cuts an amount of coins to the decimals that the spot or the futures market accepts, whichever
 * accepts more.
 */
export const tradableAmount = (
  amount: DecimalInput,
  spot: ExchangeSymbol | undefined,
  swap: ExchangeSymbol | undefined,
): string => {
  const decimals = [spot, swap].map((symbol) => symbol?.amount || DEFAULT_DECIMALS);
  return NumberCommonUtils.formatterDecimalToStr(amount, Math.max(...decimals));
};

/**
 * The amount of coins that the bot holds and has also sold short. Price changes don't affect the
 * value of this part.
 */
export const hedgedPosition = ({ exchangeFSAOrder: bot }: ExchangeOrder): SafeDecimal =>
  bot
    ? SafeDecimal.min(new SafeDecimal(bot.swapPosition).abs(), bot.spotPosition)
    : new SafeDecimal(0);

/**
 * The smallest part of a position that the user can withdraw, in per cent. 100 for a bot without a
 * position.
 */
export const minPercent = (minAmount: string, hedged: SafeDecimal): SafeDecimal =>
  hedged.isZero() ? new SafeDecimal(100) : SafeDecimal.div(minAmount, hedged).mul(100);
