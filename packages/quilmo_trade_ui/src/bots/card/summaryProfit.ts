import {
  type DecimalInput,
  ExchangeOrderStatus,
  type ExchangeOrderType,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { botFacts } from '../types/botFacts';
import { UNKNOWN_FIGURE } from './cardPriced';
import { exactFigure } from './exactFigure';

const { toNormalPrice, toPercent } = NumberCommonUtils;

/** Bots, and the copied ones of the rank lists. */
type SummaryOrderType = ExchangeOrderType | 'copyOrder';

/** What the summary box reads to tell how a bot does; percentages in per cent. */
export interface SummaryFigures {
  orderType?: SummaryOrderType;
  state?: ExchangeOrderStatus;
  isConditionAndNotTriggered?: boolean;
  /** Without it the profit is unknown. */
  isPriced?: boolean;
  totalProfit?: number;
  totalProfitPercent?: number;
  profit?: number;
  profitPercent?: number;
  /** Profit and investment of a trailing-stop bot. */
  ttpProfit?: number;
  ttpInvest?: number;
  /** Whether a stopped smart trade has sold its coins. */
  convertQuote?: boolean | null;
  /** Stands in place of the profit; the value beside it gives the colour. */
  bottomRightText?: string;
  bottomRightValue?: number;
}

export interface SummaryProfit {
  text: string;
  /** What the colour follows: from 0 up it is a gain. */
  balance: number;
  isUnknown?: boolean;
}

const signOf = (value: number) => (value >= 0 ? '+' : '');

/** As many digits as its size deserves, never rounded up. */
const amountText = (amount: DecimalInput) => toNormalPrice(exactFigure(amount));

/** Two decimals, never rounded up. */
const percentText = (percent: DecimalInput, withSign = false) =>
  toPercent(exactFigure(percent), withSign, false);

/** "+123.45(+1.23%)": both signs follow the amount. */
const signed = (amount = 0, percent = 0): SummaryProfit => {
  const sign = signOf(amount);
  return {
    text: `${sign}${amountText(amount)}(${sign}${percentText(percent)}%)`,
    balance: amount,
  };
};

/** The same where the percentage has a sign of its own. */
const separateSigns = (amount = 0, percent: DecimalInput = 0): SummaryProfit => ({
  text: `${signOf(amount)}${amountText(amount)}(${percentText(percent, true)}%)`,
  balance: amount,
});

const nothingYet: SummaryProfit = { text: '+0(+0%)', balance: 0 };
const unknown: SummaryProfit = { text: UNKNOWN_FIGURE, balance: 0, isUnknown: true };

const smartTradeProfit = (figures: SummaryFigures): SummaryProfit => {
  const { state, convertQuote, bottomRightText, bottomRightValue } = figures;
  const keptItsCoins = convertQuote === false || convertQuote === null;
  if (state === ExchangeOrderStatus.canceled && keptItsCoins) return unknown;
  return bottomRightText && bottomRightValue !== undefined
    ? { text: bottomRightText, balance: bottomRightValue }
    : signed(figures.profit, figures.profitPercent);
};

/** A price stands where others have their profit, so there is nothing to colour. */
export const showsPrice = (orderType: string): boolean => {
  const summary = botFacts(orderType)?.summary;
  return summary === 'price' || summary === 'exactPrice';
};

/** What a card shows as its bot's profit; `botFacts` says which of the figures. */
export const summaryProfit = (figures: SummaryFigures): SummaryProfit => {
  const { orderType = '', totalProfit, totalProfitPercent, ttpProfit, ttpInvest } = figures;
  if (figures.isConditionAndNotTriggered) return nothingYet;
  if (figures.isPriced === false && !showsPrice(orderType)) return unknown;
  if (orderType === 'copyOrder') {
    const percent = figures.bottomRightText || `${percentText(totalProfitPercent, true)}%`;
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
      return { text: new SafeDecimal(totalProfit).toFixed(), balance: 0 };
    default:
      return nothingYet;
  }
};
