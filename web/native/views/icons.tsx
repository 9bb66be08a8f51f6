import { IconManager } from '@kestrelvane/quilmo_trade_ui/src/kit/text/IconManager';
import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { StyleSheet, Text, unstable_createElement, View } from 'react-native-web';
import { pictureRetries } from '../pictureRetries';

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
    // The icon may only have been missing because there was no network.
    const subscription = pictureRetries.subscribe(() => setMissing(''));
    return () => subscription.unsubscribe();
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
