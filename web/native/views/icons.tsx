import { IconManager } from '@kestrelvane/quilmo_trade_ui/src/kit/text/IconManager';
import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { StyleSheet, Text, unstable_createElement, View } from 'react-native-web';

/**
 * Browsers say that they are online a moment before requests succeed, or before they report an
 * earlier failure. So a picture that fails this soon afterwards is requested again after a delay.
 */
const UNSTABLE_MS = 5000;
const RETRY_DELAY_MS = 1500;

/** When the browser last came online, in milliseconds since the page was opened. */
let onlineAt = Number.NEGATIVE_INFINITY;
window.addEventListener('online', () => {
  onlineAt = performance.now();
});

interface IconProps {
  address: string;
  /** The name of the coin or exchange, for a disc with its first letter. */
  name: string;
  style?: StyleProp<ImageStyle>;
}

/** Shows the picture of the icon service, or a disc with a letter if there is none. */
function Icon({ address, name, style }: IconProps) {
  const [missing, setMissing] = useState('');
  useEffect(() => {
    if (!missing) return undefined;
    // Loads the picture again when the browser is online: it may only have been missing because
    // there was no network.
    const tryAgain = () => setMissing('');
    const isUnstable = performance.now() - onlineAt < UNSTABLE_MS;
    const timer = isUnstable ? setTimeout(tryAgain, RETRY_DELAY_MS) : undefined;
    window.addEventListener('online', tryAgain);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('online', tryAgain);
    };
  }, [missing]);
  if (missing !== address) {
    return unstable_createElement('img', {
      src: address,
      alt: '',
      draggable: false,
      style: [styles.picture, style],
      onError: () => setMissing(address),
    });
  }
  return (
    <View style={[styles.disc, StyleSheet.flatten(style)]}>
      <Text style={styles.letter}>{name.slice(0, 1).toUpperCase()}</Text>
    </View>
  );
}

interface NativeProps {
  style?: StyleProp<ImageStyle>;
}

export const MarketIcon = ({ name, style }: NativeProps & { name: string }) => (
  <Icon address={IconManager.getMarketIconUri(name)} name={name} style={style} />
);

export const CoinIcon = ({ coin: { name }, style }: NativeProps & { coin: { name: string } }) => (
  <Icon address={IconManager.getCoinIconUri(name)} name={name} style={style} />
);

const styles = StyleSheet.create({
  // Pictures aren't clipped: they never exceed their box, and clipping each one would take time.
  picture: { overflow: 'visible' },
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9999,
    backgroundColor: '#8A93A6',
  },
  letter: { fontSize: 12, fontWeight: 'bold', color: '#FFFFFF' },
});
