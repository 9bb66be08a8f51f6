import { memo } from 'react';
import { CoinIcon, MarketIcon } from '../device/nativeViews';

const SIZES = { big: 40, middle: 30, small: 20 };

interface IconCoinMarketProps {
  type?: 'coin' | 'market';
  /** What the icon stands for: a coin's symbol or an exchange's id. */
  target: string;
  size?: keyof typeof SIZES | number;
  /** The coin's full name, because several coins may have the same symbol. */
  extra?: string;
}

export const IconCoinMarket = memo(
  ({ type = 'coin', target, size = 'middle', extra }: IconCoinMarketProps) => {
    const side = typeof size === 'number' ? size : SIZES[size];
    const style = { width: side, height: side };
    if (type === 'market') {
      // The icon of "mxc" has the exchange's new name, "mexc". The exchange's id is still the old
      // name.
      return <MarketIcon name={target === 'mxc' ? 'mexc' : target} style={style} />;
    }
    return <CoinIcon coin={{ name: target, fullName: extra }} style={style} />;
  },
);
