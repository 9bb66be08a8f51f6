import { memo } from 'react';
import { CoinIcon, MarketIcon } from '../device/nativeViews';

const SIZES = { big: 40, middle: 30, small: 20 };

interface IconCoinMarketProps {
  type?: 'coin' | 'market';
  /** A coin's symbol or an exchange's id. */
  target: string;
  size?: keyof typeof SIZES | number;
  /** A coin's full name, because several coins may have the same symbol. */
  extra?: string;
}

export const IconCoinMarket = memo(
  ({ type = 'coin', target, size = 'middle', extra }: IconCoinMarketProps) => {
    const side = typeof size === 'number' ? size : SIZES[size];
    const style = { width: side, height: side };
    if (type === 'market') {
      // The exchange has changed its name from "mxc" to "mexc", but its id is still "mxc".
      return <MarketIcon name={target === 'mxc' ? 'mexc' : target} style={style} />;
    }
    return <CoinIcon coin={{ name: target, fullName: extra }} style={style} />;
  },
);
