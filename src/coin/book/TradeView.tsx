/*
 * Turns raw trades into the formatted rows of `RecentTransactionView`, or shows a spinner until
 * there are any data.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import type { MarketTrade } from '@kestrelvane/trade_processors';
import { useDateFormatter, useStn } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { RecentTransactionView, TRADES_HEIGHT, type TradeRow } from './RecentTransactionView';

interface TradeViewProps {
  trades: readonly MarketTrade[] | undefined;
  base: string;
  quote: string;
  pricePrecision?: number;
  amountPrecision?: number;
}

/** The latest trades of all users on the pair. */
export const TradeView = ({
  trades,
  base,
  quote,
  pricePrecision,
  amountPrecision,
}: TradeViewProps) => {
  const stn = useStn();
  const dates = useDateFormatter();
  // Formatting runs again only if the trades, a formatter or a precision changes.
  const rows = useMemo(
    () =>
      trades?.map(
        ({ side, price, amount, timestamp }): TradeRow => ({
          isBuy: side === 'buy',
          time: dates.hour_second(timestamp),
          price: stn(price, pricePrecision),
          amount: stn(amount, amountPrecision),
        }),
      ),
    [trades, stn, dates, pricePrecision, amountPrecision],
  );
  // Undefined means still loading. An empty list passes on and gives a table with titles only.
  if (!rows) return <LoadingView style={styles.loading} />;
  return <RecentTransactionView dataArr={rows} base={base} quote={quote} />;
};

/**
 * As high as the table that replaces it, so nothing below jumps.
 */
const styles = StyleSheet.create({ loading: { height: TRADES_HEIGHT } });
