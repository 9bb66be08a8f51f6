import { useMemo } from 'react';
import { Image, type ImageStyle, type StyleProp } from 'react-native';
import { IconManager } from './IconManager';

const SIZES = { big: 40, middle: 30, small: 20 };

interface IconCoinMarketProps {
  /** The name of a coin or of an exchange. */
  target: string;
  type?: 'coin' | 'market';
  size?: keyof typeof SIZES | number;
  /**
   * Whether the target is a leveraged token. These tokens show the icon of their underlying coin:
   * "ETH3L" that of "ETH".
   */
  isLeverage?: boolean;
  style?: StyleProp<ImageStyle>;
}

export const IconCoinMarket = ({
  target,
  type = 'coin',
  size = 'middle',
  isLeverage = false,
  style,
}: IconCoinMarketProps) => {
  const source = useMemo(() => {
    if (type === 'market') {
      return { uri: IconManager.getMarketIconUri(target) };
    }
    return { uri: IconManager.getCoinIconUri(isLeverage ? target.slice(0, -2) : target) };
  }, [type, target, isLeverage]);
  const side = typeof size === 'number' ? size : SIZES[size];
  return <Image source={source} style={[{ width: side, height: side }, style]} />;
};
