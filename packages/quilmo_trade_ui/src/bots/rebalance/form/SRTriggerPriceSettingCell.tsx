/*
 * Draws the row of one coin with a field for its trigger price. Typed text goes through `change`,
 * which either refuses it or passes a new coin with the price and its direction to the parent. The
 * field shows `coin.condition`, so an accepted price appears once the parent hands the changed
 * coin back. The only state here is a counter that resets the field after a refusal.
 */
import { NumberCommonUtils, type Ticker } from '@kestrelvane/trade_lib';
import { GridTradingUtils, type SRCoinEntry } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toast } from '../../../kit/feedback/toast';
import { ClearInput } from '../../../kit/inputs/ClearInput';
import { Constants } from '../../../kit/text/Constants';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';

/** The tickers of the coins, by pair names like "BTC/USDT". */
export type TickerMap = Readonly<Record<string, Ticker | undefined>>;

interface SRTriggerPriceSettingCellProps {
  coin: SRCoinEntry;
  /**
   * Receives a complete new coin with the same `index`; the coin passed in is left unchanged.
   */
  onCoinChange: (coin: SRCoinEntry) => void;
  tickerMap: TickerMap;
}

export const SRTriggerPriceSettingCell = ({
  coin,
  onCoinChange,
  tickerMap,
}: SRTriggerPriceSettingCellProps) => {
  const $st = useStr();
  const { text, page } = useColours();
  const [resetCount, setResetCount] = useState(0);
  const { symbol } = coin;
  // The map is read by upper-case names, so the base "eth" and the quote "usdt" look for
  // "ETH/USDT". A missing symbol or ticker gives no price.
  const latest = symbol && tickerMap[`${symbol.base}/${symbol.quote}`.toUpperCase()]?.latest;
  // A `latest` of 0 is falsy and counts as unknown as well. The formatted text serves both the
  // label and the direction, so the trigger is compared with the price on the screen.
  const price = latest && NumberCommonUtils.formatterDecimalToStr(latest, symbol.precision);

  const change = (input: string) => {
    // Empty input passes even without a price, so that a saved trigger can still be removed.
    if (input && !price) {
      // Without the present price, the direction of the trigger is unknown. Remount the field, so that
      // it shows its old text.
      setResetCount((count) => count + 1);
      toast($st('trade_query_ticker_error'));
      return;
    }
    // The price and its direction are replaced together, so that an old direction can't remain
    // beside a new price. With a present price of 10, "9.99" gives the direction "-1"; with 100,
    // an equal "100" gives "1".
    onCoinChange({
      ...coin,
      condition: input || undefined,
      condition_direction: GridTradingUtils.getConditionDirection(input, price || ''),
    });
  };
  return (
    <View style={styles.row}>
      <IconCoinMarket target={symbol?.base ?? ''} size={24} isLeverage={symbol?.isLeverage} />
      <PText numberOfLines={1} style={[styles.name, { color: text }]}>
        {symbol?.baseDisplay ?? UNKNOWN_FIGURE}
      </PText>
      <ClearInput
        key={resetCount}
        label={`${$st('grid_current_price')}: ${price || UNKNOWN_FIGURE}`}
        value={coin.condition ?? ''}
        onTextChanged={change}
        precision={symbol?.precision}
        labelBG={page}
        style={styles.field}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  name: { width: 70, marginHorizontal: 8, fontSize: 14, fontWeight: Constants.bold },
  field: { flex: 1 },
});
