import { useEffect, useState } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import { StyleSheet, Text, unstable_createElement, View } from 'react-native-web';
import { PRODUCTION_HOSTS } from '../../../src/device/hostTable';

let iconHost: string | undefined;

/**
 * Returns the address of the icon service. It is cached, because lists show an icon in each row.
 */
function readIconHost(): string {
  iconHost ??= String(
    JSON.parse(globalThis.kestrelvaneHost?.hostConfig ?? '{}').iconHost?.en ??
      PRODUCTION_HOSTS.iconHost.en,
  );
  return iconHost;
}

const fileName = (name: string) => name.toLowerCase().replace(/[.+ /?%#=[\]\\]/g, '_');

interface IconProps {
  kind: 'coin' | 'exchange';
  name: string;
  style?: StyleProp<ImageStyle>;
}

/** Shows the picture of the icon service, or a disc with a letter if there is none. */
function Icon({ kind, name, style }: IconProps) {
  const address = `${readIconHost()}/${kind}/${fileName(name)}_3x.png`;
  const [missing, setMissing] = useState('');
  useEffect(() => {
    if (!missing) return undefined;
    // Loads the picture again when the browser is online: it may only have been missing because
    // there was no network.
    const tryAgain = () => setMissing('');
    window.addEventListener('online', tryAgain);
    return () => window.removeEventListener('online', tryAgain);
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
  <Icon kind="exchange" name={name} style={style} />
);

export const CoinIcon = ({ coin, style }: NativeProps & { coin: { name: string } }) => (
  <Icon kind="coin" name={coin.name.replace(/\.SWAP$/, '')} style={style} />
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
