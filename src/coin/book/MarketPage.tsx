/*
 * Lays out the coin's order book, depth chart and latest trades below one another. The page itself
 * holds just the chosen number of decimals; `LiveBook` and `LiveTrades` each get their own live
 * data, so an update of one doesn't render the other or the page. The order book and the depth
 * chart share one set of depth data.
 */
import { PrecisionMenu } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { useExchangeDepthData } from '../../markets/live/useExchangeDepthData';
import { useExchangeTrades } from '../../markets/live/useExchangeTrades';
import { useKeyedState } from '../../markets/live/useKeyedState';
import { useFirstTicker } from '../../markets/live/useTicker';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { decimalsOfPrice } from '../chart/chartProps';
import { DepthView } from './DepthView';
import { OrderBookView } from './OrderBookView';
import { TradeView } from './TradeView';

/**
 * The precisions are optional because the pair's details may still be loading or unknown; each
 * user of them has its own fallback.
 */
interface MarketPageProps {
  exchange: string;
  base: string;
  quote: string;
  pricePrecision?: number;
  amountPrecision?: number;
}

/**
 * Used for the order book's amounts only. The list of trades gets the undefined precision as it
 * is.
 */
const DEFAULT_AMOUNT_DECIMALS = 4;

/** The coin screen's tab "Depth": the order book and the latest trades. */
export const MarketPage = ({
  exchange,
  base,
  quote,
  pricePrecision,
  amountPrecision,
}: MarketPageProps) => {
  // The chosen decimals go to the order book alone: the depth chart and the trades keep their
  // prices unrounded by the menu.
  const str = useStr();
  const styles = useStyle(createStyles);
  const { surface, textSoft } = useColours();
  // Computed from the first price only: other decimals would reset the user's choice.
  const firstPrice = useFirstTicker(exchange, base, quote)?.latest;
  // The pair's own precision wins. Without it, the first price decides, so that a coin at
  // 0.00000835 isn't rounded to zero.
  const maxDecimals = pricePrecision ?? decimalsOfPrice(firstPrice);
  // Number of decimals to which the order book rounds its prices. The user's choice is reset when
  // the pair changes, and when the pair's own decimals have loaded.
  const [decimals, setDecimals] = useKeyedState(
    `${exchange}/${base}/${quote}/${maxDecimals}`,
    () => maxDecimals,
  );
  // The raw symbol, as the live data needs it. The children turn it into a display name
  // themselves.
  const pair = { base, quote };

  return (
    <View style={styles.page}>
      <Title text={str('coin_title_order_book')}>
        <PrecisionMenu
          bgColor={surface}
          textColor={textSoft}
          value={decimals}
          maxDecimals={maxDecimals}
          onChoose={(chosen) => setDecimals(() => chosen)}
        />
      </Title>
      <LiveBook
        exchange={exchange}
        {...pair}
        decimals={decimals}
        amountPrecision={amountPrecision}
      />
      <Title text={str('coin_title_exchange_trade')} />
      <LiveTrades
        exchange={exchange}
        {...pair}
        pricePrecision={pricePrecision}
        amountPrecision={amountPrecision}
      />
    </View>
  );
};

/**
 * A section's heading, with room at the right end for a control such as the precision menu.
 */
const Title = ({ text, children }: { text: string; children?: ReactNode }) => {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.title}>
      <Text style={styles.titleText} role="heading">
        {text}
      </Text>
      {children}
    </View>
  );
};

interface LiveBookProps extends Pick<MarketPageProps, 'exchange' | 'base' | 'quote'> {
  decimals: number;
  amountPrecision?: number;
}

/**
 * Gets the depth data once for both views, so the order book and the chart show the same state of
 * the market.
 */
const LiveBook = ({ exchange, base, quote, decimals, amountPrecision }: LiveBookProps) => {
  const str = useStr();
  const depthData = useExchangeDepthData(exchange, base, quote);
  // `base` must stay raw for the hook above; only the views get the display name, such as `BTC`
  // for `BTC.SWAP`.
  const { baseDisplay } = parseSymbolInfo({ exchange, base });
  return (
    <>
      <OrderBookView
        depthData={depthData}
        base={baseDisplay}
        quote={quote}
        pricePrecision={decimals}
        amountPrecision={amountPrecision ?? DEFAULT_AMOUNT_DECIMALS}
      />
      <Title text={str('coin_title_depth')} />
      <DepthView depthData={depthData} base={baseDisplay} quote={quote} />
    </>
  );
};

/**
 * The hook is called inside the JSX, but on every render and unconditionally, as React requires.
 * Making `trades` conditional would break that.
 */
const LiveTrades = ({ exchange, base, ...props }: MarketPageProps) => (
  <TradeView
    {...props}
    base={parseSymbolInfo({ exchange, base }).baseDisplay}
    trades={useExchangeTrades(exchange, base, props.quote)}
  />
);

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { paddingHorizontal: 16 },
    title: {
      height: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    titleText: { fontSize: 14, fontWeight: Constants.bold, color: coloursOf(theme).text },
  });
