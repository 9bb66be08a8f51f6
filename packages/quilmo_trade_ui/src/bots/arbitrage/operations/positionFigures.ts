import {
  type DecimalInput,
  type ExchangeOrder,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** The most of a position that can be withdrawn, in per cent: a bot must keep something to do. */
export const MAX_WITHDRAWAL_PERCENT = 90;

const DEFAULT_DECIMALS = 8;

/** With the decimals that one of the two markets takes. */
export const tradableAmount = (
  amount: DecimalInput,
  spot: ExchangeSymbol | undefined,
  swap: ExchangeSymbol | undefined,
): string => {
  const decimals = [spot, swap].map((symbol) => symbol?.amount || DEFAULT_DECIMALS);
  return NumberCommonUtils.formatterDecimalToStr(amount, Math.max(...decimals));
};

/** The coins whose price is hedged by the contract. */
export const hedgedPosition = ({ exchangeFSAOrder: bot }: ExchangeOrder): SafeDecimal =>
  bot
    ? SafeDecimal.min(new SafeDecimal(bot.swapPosition).abs(), bot.spotPosition)
    : new SafeDecimal(0);

/** The least amount that can be withdrawn, as a percentage of the hedged position. */
export const minPercent = (minAmount: string, hedged: SafeDecimal): SafeDecimal =>
  hedged.isZero() ? new SafeDecimal(100) : SafeDecimal.div(minAmount, hedged).mul(100);
