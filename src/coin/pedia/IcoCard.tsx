/*
 * Shows a coin's initial offering: its date, price, country, target sum and the distribution of
 * the coins. Amounts arrive in US dollars and are multiplied by the exchange rate only for
 * display. The gain since the offering is computed from the two dollar prices, so it doesn't
 * depend on the user's currency. Single facts that are unknown appear as `--`.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { DateFormatter, Text, useStn, useStr } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import i18n from '../../messages/I18nWrapper';
import { dateOfDay } from '../dateOfDay';
import type { CoinBasicInfo } from './CoinBasicInfo';
import { DistributionChart } from './DistributionChart';
import { inAppLanguage } from './inAppLanguage';
import { PediaFact } from './PediaFact';
import { icoReturn } from './pediaFigures';
import { usePediaStyles } from './pediaStyles';

interface IcoCardProps {
  info: CoinBasicInfo;
  /** The current price in US dollars. */
  price?: number;
}

const UNKNOWN = '--';

export const IcoCard = ({ info, price }: IcoCardProps) => {
  const str = useStr();
  const stn = useStn();
  const styles = usePediaStyles();
  const { exchangeRate, currency } = useExchangeRate();
  const { ico_price, ico_publish_time, fundraising_goal, coin_ratio } = info;
  const country = inAppLanguage(info.zh_country, info.en_country);
  // An empty text or a 0 counts as unknown, and without a known fact there is no card.
  // `coin_ratio` isn't asked here, so a distribution alone doesn't bring up the card. A country
  // that is known only in Chinese does, even where the app shows `--` for it.
  if (!country && !info.zh_country && !ico_price && !ico_publish_time && !fundraising_goal) {
    return null;
  }
  // Undefined if a price is missing or the two are equal; then the brackets after the price are
  // left out. From 0.5 to 1 the gain is 100. As an object it is truthy whatever its sign, so the
  // check below only tests whether it exists.
  const gain = icoReturn(ico_price, price);

  return (
    <View style={styles.card}>
      <Text style={styles.title}>{str('pedia.ico_info')}</Text>
      <View style={styles.row}>
        <PediaFact title={str('pedia.ico_date')}>
          {ico_publish_time
            ? DateFormatter.format(dateOfDay(ico_publish_time).getTime(), 'MM/dd/yyyy')
            : UNKNOWN}
        </PediaFact>
        <PediaFact title={str('pedia.ico_price')} isWide>
          <Text style={styles.value}>
            {ico_price ? `${stn(SafeDecimal.mul(ico_price, exchangeRate))} ${currency}` : UNKNOWN}
            {gain && (
              <Text>
                {' ('}
                <Text style={gain.isNegative() ? styles.fall : styles.rise}>
                  {NumberCommonUtils.toPercent(gain)}
                </Text>
                )
              </Text>
            )}
          </Text>
        </PediaFact>
      </View>
      <View style={styles.row}>
        <PediaFact title={str('pedia.ico_country')}>{country || UNKNOWN}</PediaFact>
        <PediaFact title={str('pedia.raised')} isWide>
          {fundraising_goal
            ? `${i18n.number2ShortString(SafeDecimal.mul(fundraising_goal, exchangeRate))} ${currency}`
            : UNKNOWN}
        </PediaFact>
      </View>
      {coin_ratio && <DistributionChart ratio={coin_ratio} />}
    </View>
  );
};
