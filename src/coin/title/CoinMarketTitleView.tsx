/*
 * Shows the pair in the coin screen's title and, where spot trading is supported, a list of
 * related pairs in a modal window. A tap remembers the current pair in `openedPair` and opens the
 * list. Choosing an entry closes the list and sets the screen's `quote` parameter. Once the props
 * carry the new quote, `pair` differs from `openedPair`, and the window is unmounted.
 */
import { IconCoinMarket, ModalWindow, shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import { checkMarketSupportSpotTrade, isBotTradeSupported } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { memo, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import moreIcon from '../../images/coin/ic_more.png';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { RelatedSymbolListView } from './RelatedSymbolListView';

interface CoinMarketTitleViewProps {
  exchange?: string;
  base?: string;
  quote?: string;
  /**
   * Only `setParams` is used, so any object that has it will do.
   */
  navigation: { setParams(params: object): void };
}

/** The pair as the screen's title. If trading is supported, a tap lists the coin's pairs. */
export const CoinMarketTitleView = memo(
  ({ exchange = '', base = '', quote = '', navigation }: CoinMarketTitleViewProps) => {
    const styles = useStyle(createStyles);
    const [isOpen, setOpen] = useState(false);
    // The pair that the screen showed when the user opened the list of the coin's pairs. The list
    // stays mounted until the screen shows another pair.
    const pair = `${exchange}-${base}/${quote}`;
    // Undefined until the first tap, so the list isn't mounted before somebody wants to see it.
    const [openedPair, setOpenedPair] = useState<string>();
    const { isFuture, baseName, baseIcon, exchangeDisplay } = parseSymbolInfo({
      exchange,
      base,
      quote,
    });
    // Without a menu, the title can't be pressed and has neither the role of a button nor the
    // icon.
    const hasMenu =
      !isFuture && isBotTradeSupported(exchange) && checkMarketSupportSpotTrade(exchange);

    // Only hides the window. `openedPair` stays as it is, so the window remains mounted and can
    // fade out, and the next tap for the same pair shows the same list again.
    const close = () => {
      shieldTaps();
      setOpen(false);
    };

    // This must come after the hooks, because React needs the same hooks in each render, with or
    // without a pair.
    if (!base) return null;
    return (
      <>
        <Pressable
          style={styles.title}
          role={hasMenu ? 'button' : undefined}
          disabled={!hasMenu}
          onPress={() => {
            // Both states change in the same event and so in one render: the window is mounted
            // already visible.
            setOpenedPair(pair);
            setOpen(true);
          }}
        >
          <IconCoinMarket target={baseIcon} size={20} />
          <Text style={styles.text} role="heading" numberOfLines={1} ellipsizeMode="middle">
            {`${baseName}/${quote}(${exchangeDisplay})`}
          </Text>
          {hasMenu && <Image source={moreIcon} style={styles.more} tintColor={styles.text.color} />}
        </Pressable>
        {hasMenu && openedPair === pair && (
          <ModalWindow
            visible={isOpen}
            statusBarTranslucent
            animationType="fade"
            onRequestClose={close}
          >
            <Pressable tabIndex={-1} style={styles.shade} onPress={close} />
            <View style={styles.menu}>
              <RelatedSymbolListView
                exchange={exchange}
                base={base}
                quote={quote}
                isVisible={isOpen}
                changeSymbol={(symbol) => {
                  // Only the quote changes; exchange and base stay those of the screen. If the
                  // user chooses the quote that is already shown, `pair` stays the same, so it is
                  // `close` that hides the list.
                  close();
                  navigation.setParams({ quote: symbol.quote });
                }}
              />
            </View>
          </ModalWindow>
        )}
      </>
    );
  },
);

/**
 * `shade` fills the window and is rendered before `menu`, so the menu lies above it and only taps
 * beside the menu close the list. The menu starts 50 below the status bar, which leaves the
 * title's height of 44 free.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    title: { height: 44, maxWidth: '100%', flexDirection: 'row', alignItems: 'center' },
    text: {
      flexShrink: 1,
      marginLeft: 6,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    more: { width: 10, height: 10, marginLeft: 4 },
    shade: { ...StyleSheet.absoluteFill, backgroundColor: '#00000066' },
    menu: {
      marginTop: Constants.statusBarHeight + 50,
      marginHorizontal: 16,
      maxHeight: '60%',
      padding: 8,
      borderRadius: 12,
      backgroundColor: colours.surface,
    },
  });
};
