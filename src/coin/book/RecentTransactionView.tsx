/*
 * Draws a table of trades from texts that are already formatted: a line of column titles, then one
 * row for each entry in the given order. Titles and rows take their column widths from the same
 * styles, which add up to 100%.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * Holds only a boolean and strings, so that `memo` can compare a row's props by value.
 */
export interface TradeRow {
  isBuy: boolean;
  time: string;
  price: string;
  amount: string;
}

interface RecentTransactionViewProps {
  dataArr: readonly TradeRow[];
  base: string;
  quote: string;
}

/** A table of trades, the newest on top. */
export const RecentTransactionView = ({ dataArr, base, quote }: RecentTransactionViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <View style={styles.table}>
      <View style={styles.header}>
        <Text style={[styles.time, styles.title]}>{str('order_book_time')}</Text>
        <Text style={[styles.price, styles.title]}>{`${str('order_book_price')}(${quote})`}</Text>
        <Text style={[styles.amount, styles.title]}>
          {`${str('order_book_quantity')}(${base})`}
        </Text>
      </View>
      {dataArr.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: trades have no ids
        <Row key={index} {...row} />
      ))}
    </View>
  );
};

/**
 * Rows are keyed by index, so a new trade on top shifts the texts through the existing rows.
 * `memo` skips those whose texts happen to stay equal, for instance when the list is rebuilt
 * without changes.
 */
const Row = memo(({ isBuy, time, price, amount }: TradeRow) => {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.time}>{time}</Text>
      <Text style={[styles.price, isBuy ? styles.buy : styles.sell]} numberOfLines={1}>
        {price}
      </Text>
      <Text style={styles.amount} numberOfLines={1}>
        {amount}
      </Text>
    </View>
  );
});

/**
 * The table has a fixed height, so that content below doesn't jump when more trades arrive.
 */
export const TRADES_HEIGHT = 750;
/**
 * 20 rows of 36 take 720 of the 750, which leaves 30 for the titles. A 21st row would reach beyond
 * the table's height, so change these numbers together.
 */
const ROWS = 20;
const ROW_HEIGHT = 36;

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  const text = { fontSize: 12, color: colours.textSoft } as const;
  return StyleSheet.create({
    table: { height: TRADES_HEIGHT },
    header: {
      height: TRADES_HEIGHT - ROWS * ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
    },
    title: { fontSize: 11, color: colours.textFaint },
    row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center' },
    time: { ...text, width: '25%' },
    price: { ...text, width: '35%', textAlign: 'right' },
    amount: { ...text, width: '40%', textAlign: 'right' },
    buy: { color: colours.rise },
    sell: { color: colours.fall },
  });
};
