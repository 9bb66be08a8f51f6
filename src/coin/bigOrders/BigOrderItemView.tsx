/*
 * Draws one big trade as a table row: time and side, total value, amount and price. Prices arrive
 * in dollars and are converted to the user's currency before display.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { useDateFormatter, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { View } from 'react-native';
import I18nWrapper from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { createBigOrderStyles } from './bigOrderStyles';
import type { BigOrder } from './useBigOrders';

export const BigOrderItemView = memo(({ bigOrder }: { bigOrder: BigOrder }) => {
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  const styles = useStyle(createBigOrderStyles);
  const { exchangeRate } = useExchangeRate();
  // `tm` is in seconds, so it is multiplied by 1000 for the date formatter.
  const { tm, price, amount, bids } = bigOrder;
  // A missing `bids` counts as a sale, too.
  const isBuy = bids === 1;
  const text = [styles.text, isBuy ? styles.buy : styles.sell];
  // With price 100, rate 7 and amount 2, the row shows price 700 and volume 1400; the amount isn't
  // converted.
  const ownPrice = SafeDecimal.mul(price, exchangeRate);
  return (
    <View style={styles.row}>
      <AutoFitText style={[text, styles.time]}>
        {`${dates.month_minute(tm * 1000)} ${str(isBuy ? 'trading_buy' : 'trading_sell')}`}
      </AutoFitText>
      <AutoFitText style={[text, styles.volume]}>
        {I18nWrapper.number2ShortString(ownPrice.mul(amount))}
      </AutoFitText>
      <AutoFitText style={[text, styles.figure]}>
        {I18nWrapper.number2ShortString(amount)}
      </AutoFitText>
      <AutoFitText style={[text, styles.figure]}>{stn(ownPrice)}</AutoFitText>
    </View>
  );
});
