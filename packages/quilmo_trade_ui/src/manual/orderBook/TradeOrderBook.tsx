/*
 * Shows a pair's order book with a title row and a menu for the price decimals. The host's hook
 * delivers the raw depth, which is merged into a few rows per side and passed on to the row view.
 * The chosen decimals feed both the merge and the number format, so they must stay the same value
 * in both places. Taps don't go through a prop: they are emitted as an event that the order form
 * can listen to.
 */
import type { DepthData } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFormInputs } from '../../bots/create/useFormInputs';
import { priceTapped } from '../../bots/events/botEvents';
import { LoadingView } from '../../kit/feedback/LoadingView';
import { PText } from '../../kit/text/PText';
import { amountDecimalsOf, type BookSymbol, priceDecimalsOf } from './bookSymbol';
import { type OrderbookEntry, transferOrderbookToOrderbookView } from './mergeOrderbook';
import { OrderbookView } from './OrderbookView';
import { PrecisionMenu } from './PrecisionMenu';

const ROWS_PER_SIDE = 5;

export interface TradeOrderBookProps {
  symbol: BookSymbol;
  /** A hook of the host app that returns the pair's latest order book. */
  useOrderBookData: (base: string, quote: string) => DepthData | undefined;
}

/**
 * Created once outside the component, so rows receive the same handler in every render. It emits
 * the merged price text, such as "27000.4", not the price of an original level.
 */
const offerPrice = ({ price }: OrderbookEntry) => priceTapped.emit(price);

/** The best bids and asks. A tap on a row fills its price into the order form. */
export const TradeOrderBook = memo(function TradeOrderBook({
  symbol,
  useOrderBookData,
}: TradeOrderBookProps) {
  const str = useStr();
  const { surface, textSoft } = useColours();
  const { base, quote, baseDisplay } = symbol;
  // React needs the same hooks in the same order in every render, so the host must not swap this
  // function for one that calls other hooks.
  const depth = useOrderBookData(base, quote);
  const maxDecimals = priceDecimalsOf(symbol);
  // The user's choice is reset when the pair changes.
  const [{ decimals }, change] = useFormInputs({ base, quote, maxDecimals }, (pair) => ({
    decimals: pair.maxDecimals,
  }));
  const amountDecimals = amountDecimalsOf(symbol);
  // Merges again only when the depth object or a number of decimals changes. A host hook that
  // returns a new object in every render defeats this.
  const orderBook = useMemo(
    () => depth && transferOrderbookToOrderbookView(depth, ROWS_PER_SIDE, decimals, amountDecimals),
    [depth, decimals, amountDecimals],
  );
  // Only missing depth counts as loading; a book with two empty sides is still an object and gets
  // past this line. The return must stay below all hooks.
  if (!orderBook) return <LoadingView style={styles.loading} />;

  const text = [styles.text, { color: textSoft }];
  return (
    <View>
      <View style={styles.title}>
        <PText style={text}>{`${str('order_book_bids')}(${baseDisplay})`}</PText>
        <View style={styles.price}>
          <PText style={text}>{`${str('order_book_price')}(${quote})`}</PText>
          <PrecisionMenu
            bgColor={surface}
            textColor={textSoft}
            value={decimals}
            maxDecimals={maxDecimals}
            onChoose={(chosen) => change({ decimals: chosen })}
          />
        </View>
        <PText style={text}>{`${str('order_book_asks')}(${baseDisplay})`}</PText>
      </View>
      <OrderbookView
        base={baseDisplay}
        quote={quote}
        orderBook={orderBook}
        onOrderEntryPress={offerPrice}
        basePrecision={amountDecimals}
        quotePrecision={decimals}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  loading: { width: '100%', height: 140 },
  title: {
    height: 25,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  price: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { fontSize: 11 },
});
