/*
 * Draws one favourite as a row: the name of the pair with its marks, its last price and its change
 * in percent. `PickItemView` splits the props: the ticker goes into a context, and the rest goes
 * to the memoised `PickRow`. `LastPrice` and `Change` read the context, so a new ticker reaches
 * them even though `PickRow` and `PairName` are skipped. A press on the row opens the page of the
 * coin on the pair's exchange.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal, type Ticker } from '@kestrelvane/trade_lib';
import { Text, type ThemeData, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { createContext, memo, useContext } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import alertMark from '../../images/watchlist/have_alert.png';
import balanceMark from '../../images/watchlist/have_balance.png';
import botMark from '../../images/watchlist/have_bot.png';
import { usePriceNotice } from '../../markets/live/usePriceNotice';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { isPageEnlarged } from '../../widgets/isPageEnlarged';
import { useRowStyles } from '../rowStyles';
import type { PickItem } from './PickItem';

/** The width of the last column, including the space before it. */
export const CHANGE_WIDTH = isPageEnlarged ? 64 : 90;

/**
 * Shown in place of a price or a change that isn't known.
 */
const UNKNOWN = '--';

/**
 * The marks appear in this order. Each `flag` is the name of a prop of the row, and `as const`
 * keeps these names literal, so that `has[flag]` has a known type. Each `label` is the key of a
 * translated text for screen readers.
 */
const marks = [
  { flag: 'haveBalance', icon: balanceMark, label: 'chart_balance' },
  { flag: 'haveBot', icon: botMark, label: 'trade_main_title_bot' },
  { flag: 'haveAlert', icon: alertMark, label: 'market_bottom_alert_up' },
] as const;

/**
 * The price of the favourite pair in this row. Only the texts with the price read it, so that a new
 * price doesn't render the whole row.
 */
const TickerContext = createContext<Ticker | undefined>(undefined);

export const PickItemView = memo(({ ticker, ...pair }: PickItem) => (
  <TickerContext value={ticker}>
    <PickRow {...pair} />
  </TickerContext>
));

/**
 * `memo` compares the props one by one, so the row is skipped only while `symbol` is the same
 * object. `usePickItems` therefore hands on the stored symbol and not a copy.
 */
const PickRow = memo((pair: Omit<PickItem, 'ticker'>) => {
  const styles = useRowStyles();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { base, quote, exchange } = pair.symbol;

  return (
    <Pressable
      style={styles.row}
      role="button"
      onPress={() => {
        // The empty handler keeps a failed opening from becoming an unhandled rejection.
        openCoinMarketPage(navigation, base, quote, exchange).catch(() => {});
      }}
    >
      <PairName {...pair} />
      <LastPrice quote={quote} />
      <Change />
    </Pressable>
  );
});

/**
 * `has` collects the flags that remain after `symbol`, so that each entry of `marks` can look up
 * its own by name. An enlarged page drops the coin icon, which leaves its width to the name.
 */
const PairName = ({ symbol, ...has }: Omit<PickItem, 'ticker'>) => {
  const str = useStr();
  const styles = useRowStyles();
  const { baseIcon, baseName, quote, exchangeDisplay } = parseSymbolInfo(symbol);
  return (
    <>
      {!isPageEnlarged && <IconCoinMarket target={baseIcon} size={28} />}
      <View style={own.name}>
        <Text
          style={styles.strong}
          numberOfLines={1}
          // Only long names are fitted: short ones have enough room, and measuring them would slow
          // down fast scrolling.
          adjustsFontSizeToFit={baseName.length > 6}
          minimumFontScale={0.75}
        >
          {baseName}
          <Text style={own.quote}>/{quote}</Text>
        </Text>
        <View style={own.exchange}>
          <Text style={[styles.faint, own.exchangeName]} numberOfLines={1}>
            {exchangeDisplay}
          </Text>
          {marks.map(
            ({ flag, icon, label }) =>
              has[flag] && (
                <Image key={flag} source={icon} style={own.mark} aria-label={str(label)} />
              ),
          )}
        </View>
      </View>
    </>
  );
};

/**
 * The upper line is `fiat` times the exchange rate, in the user's currency, and shows dashes if
 * `fiat` is missing or 0. The lower line needs only a ticker, so one line can be known without the
 * other.
 */
const LastPrice = ({ quote }: { quote: string }) => {
  const ticker = useContext(TickerContext);
  const styles = useRowStyles();
  const stn = useStn();
  const { exchangeRate } = useExchangeRate();
  return (
    <View style={own.price}>
      <Text
        style={[styles.strong, styles.right]}
        numberOfLines={1}
        adjustsFontSizeToFit={isPageEnlarged}
      >
        {ticker?.fiat ? stn(SafeDecimal.mul(ticker.fiat, exchangeRate)) : UNKNOWN}
      </Text>
      <Text
        style={[styles.faint, styles.right]}
        numberOfLines={1}
        adjustsFontSizeToFit={isPageEnlarged}
      >
        {ticker ? `${stn(ticker.latest)} ${quote}` : UNKNOWN}
      </Text>
    </View>
  );
};

/**
 * The column less the left margin of `frame`: 90 - 14 = 76, or 64 - 14 = 50 on an enlarged page.
 * Change that margin and this number together.
 */
const BOX_WIDTH = CHANGE_WIDTH - 14;
/**
 * The largest size of the label. In a box of 76, where 8 stay free at the sides, six characters
 * would fit at 68 / 6 / 0.58 = 19.5 and so keep 14, while nine get 68 / 9 / 0.58 = 13.0.
 */
const LABEL_SIZE = 14;

/**
 * Returns the font size at which a label fits into the box, estimated from the width of bold
 * digits: 0.58 of their height. Measuring the text at each new price would be slow.
 */
const fittingSize = (label: string) => Math.min(LABEL_SIZE, (BOX_WIDTH - 8) / label.length / 0.58);

const Change = () => {
  const ticker = useContext(TickerContext);
  const box = useStyle(createBoxStyles);
  // A missing change counts as 0. Only a change above 0 gets the colour of a rise, so 0 gets that
  // of a fall.
  const { changePercent = 0 } = ticker ?? {};
  const colour = changePercent > 0 ? box.rise : box.fall;
  // The hook stands first because `&&` would skip it after a missing ticker, and hooks must run at
  // each render. A price notice makes the change unknown even if there is a ticker.
  const isKnown = !usePriceNotice([ticker]) && ticker;
  const label = isKnown ? formatPercent(changePercent, { plus: true }) : UNKNOWN;
  return (
    <View style={[box.frame, isKnown ? colour : box.unknown]}>
      <Text style={[box.label, { fontSize: fittingSize(label) }]} numberOfLines={1}>
        {label}
      </Text>
    </View>
  );
};

/**
 * These styles don't depend on the theme. `exchangeName` resets the top margin that it gets from
 * `faint`, since the `exchange` row around it already has the same margin.
 */
const own = StyleSheet.create({
  name: { flex: 1, minWidth: 40, marginHorizontal: 8 },
  price: { flexShrink: 1 },
  quote: { fontSize: 11, fontWeight: 'normal', color: '#9AA0AA' },
  exchange: { flexDirection: 'row', alignItems: 'center', marginTop: 2, gap: 4 },
  exchangeName: { flexShrink: 1, marginTop: 0 },
  mark: { width: 12, height: 12 },
});

const createBoxStyles = (theme: ThemeData) =>
  StyleSheet.create({
    frame: {
      width: BOX_WIDTH,
      height: 32,
      marginLeft: 14,
      justifyContent: 'center',
      borderRadius: 6,
    },
    rise: { backgroundColor: theme.c_increase_1 },
    fall: { backgroundColor: theme.c_decrease_1 },
    unknown: { backgroundColor: theme.c_AEB2BD_5C6068 },
    label: { textAlign: 'center', fontWeight: Constants.bold, color: '#FFFFFF' },
  });
