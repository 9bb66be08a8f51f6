/*
 * Adds up the user's two balances in quote coins and formats them for display. The display hook
 * doesn't calculate the total itself, so the caller must pass one that belongs to the same
 * balances. For 0.01 BTC, 800 USDT and a price of 20000, it is 0.01 × 20000 + 800 = 1000.
 */
import {
  type DecimalInput,
  type ExchangeSymbol,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { NumberTradeUtils } from '../../shared/NumberTradeUtils';

/** The value of the user's base and quote coins together, in quote coins. */
export const useTotalBalance = (
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  price: DecimalInput,
): number => SafeDecimal.mul(baseBalance, price).add(quoteBalance).toNumber();

/** The user's balances as two texts: "= 1000.00 USDT" and "(0.0100BTC+800.00USDT)". */
export const useBalanceDisplay = (
  tradeAPI: Pick<TradeAPIImpl, 'getSymbol'>,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  total: DecimalInput,
  symbol: ExchangeSymbol,
): [total: string, parts: string] =>
  useMemo(() => {
    const { toAmountBySymbol, toPriceBySymbol } = NumberTradeUtils;
    const { baseDisplay, quote } = symbol;
    // The base balance follows the symbol's amount format and the quote balance its price format,
    // so their decimals can differ.
    const base = toAmountBySymbol(tradeAPI, baseBalance, symbol);
    const money = toPriceBySymbol(tradeAPI, quoteBalance, symbol);
    return [
      `= ${toPriceBySymbol(tradeAPI, total, symbol)} ${quote}`,
      `(${base}${baseDisplay}+${money}${quote})`,
    ];
  }, [tradeAPI, baseBalance, quoteBalance, total, symbol]);
