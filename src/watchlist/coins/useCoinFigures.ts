import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import { useStn } from '@kestrelvane/ui_base';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { useRowStyles } from '../rowStyles';

/** Returns a coin's price in the user's currency, its change, and the colour for both. */
export function useCoinFigures({ price, change_percent }: CoinCapItem) {
  const styles = useRowStyles();
  const stn = useStn();
  const { exchangeRate } = useExchangeRate();
  return {
    price: stn(SafeDecimal.mul(price, exchangeRate)),
    change: formatPercent(change_percent, { plus: true }),
    colour: change_percent < 0 ? styles.fall : styles.rise,
  };
}
