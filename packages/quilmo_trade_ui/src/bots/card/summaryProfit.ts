import {
  type DecimalInput,
  decimalText,
  ExchangeOrderStatus,
  type ExchangeOrderType,
  NumberCommonUtils,
  SafeDecimal,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { botFacts } from '../types/botFacts';
import { UNKNOWN_FIGURE } from './cardPriced';
import { exactFigure } from './exactFigure';

const { toNormalPrice, toPercent } = NumberCommonUtils;

/** A type of bot, or "copyOrder" for a bot from a rank list. */
type SummaryOrderType = ExchangeOrderType | 'copyOrder';

/** The values from which a card chooses the profit that it shows. A percentage of 1 means 1 %. */
export interface SummaryFigures {
  orderType?: SummaryOrderType;
  state?: ExchangeOrderStatus;
  isConditionAndNotTriggered?: boolean;
  /**
   * Whether all prices are known that the bot's value depends on. If not, its profit is unknown.
   */
  isPriced?: boolean;
  totalProfit?: number;
  totalProfitPercent?: number;
  profit?: number;
  profitPercent?: number;
  /** The profit and the investment of a trailing-stop bot. */
  ttpProfit?: number;
  ttpInvest?: number;
  /** Whether a stopped smart trade has sold its coins. */
  convertQuote?: boolean | null;
  /** Shown instead of the calculated profit. `bottomRightValue` decides the colour of this text. */
  bottomRightText?: string;
  bottomRightValue?: number;
}

export interface SummaryProfit {
  text: string;
  /** Decides the colour of the text: 0 or more is a gain, less is a loss. */
  balance: number;
  isUnknown?: boolean;
}

const signOf = (value: number) => (value >= 0 ? '+' : '');

/** Formats an amount with decimals that suit its size, never rounded up. */
const amountText = (amount: DecimalInput) => toNormalPrice(exactFigure(amount));

/** Formats a profit and its percentage, like "+123.45(+1.23%)". Both get the sign of the profit. */
const signed = (amount = 0, percent = 0): SummaryProfit => {
  const sign = signOf(amount);
  return {
    text: `${sign}${amountText(amount)}(${sign}${unsignedPercent(exactFigure(percent))})`,
    balance: amount,
  };
};

/** Formats a profit and its percentage, each with its own sign. */
const separateSigns = (amount = 0, percent: DecimalInput = 0): SummaryProfit => ({
  text: `${signOf(amount)}${amountText(amount)}(${toPercent(exactFigure(percent))})`,
  balance: amount,
});

const noProfitYet: SummaryProfit = { text: '+0(+0%)', balance: 0 };
const unknown: SummaryProfit = { text: UNKNOWN_FIGURE, balance: 0, isUnknown: true };

const smartTradeProfit = (figures: SummaryFigures): SummaryProfit => {
  const { state, convertQuote, bottomRightText, bottomRightValue } = figures;
  const keptItsCoins = convertQuote === false || convertQuote === null;
  if (state === ExchangeOrderStatus.canceled && keptItsCoins) return unknown;
  return bottomRightText && bottomRightValue !== undefined
    ? { text: bottomRightText, balance: bottomRightValue }
    : signed(figures.profit, figures.profitPercent);
};

/**
 * Whether cards of this type show a price instead of a profit. They are blue then, not green or
 * red.
 */
export const showsPrice = (orderType: string): boolean => {
  const summary = botFacts(orderType)?.summary;
  return summary === 'price' || summary === 'exactPrice';
};

/** The profit that a card shows. `botFacts` decides which value that is. */
export const summaryProfit = (figures: SummaryFigures): SummaryProfit => {
  const { orderType = '', totalProfit, totalProfitPercent, ttpProfit, ttpInvest } = figures;
  if (figures.isConditionAndNotTriggered) return noProfitYet;
  if (figures.isPriced === false && !showsPrice(orderType)) return unknown;
  if (orderType === 'copyOrder') {
    const percent = figures.bottomRightText || toPercent(exactFigure(totalProfitPercent));
    return { text: percent, balance: totalProfitPercent ?? 0 };
  }
  switch (botFacts(orderType)?.summary) {
    case 'profit':
      return separateSigns(figures.profit, figures.profitPercent);
    case 'total':
      return signed(totalProfit, totalProfitPercent);
    case 'smartTrade':
      return smartTradeProfit(figures);
    case 'trailingProfit':
      return ttpInvest
        ? separateSigns(ttpProfit, new SafeDecimal(ttpProfit).mul(100).div(ttpInvest))
        : unknown;
    case 'price':
      return { text: amountText(totalProfit), balance: 0 };
    case 'exactPrice':
      return { text: decimalText(totalProfit), balance: 0 };
    default:
      return noProfitYet;
  }
};
