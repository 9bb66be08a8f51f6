/*
 * Shows a coin's market data in rows of two columns, with bars for the percentages. `marketStats`
 * derives the market value and the percentages from `cap`, while `amount` and `money` format the
 * figures. Only sums of money are converted to the user's currency, not numbers of coins. Whatever
 * is missing becomes `--`, so the card keeps its layout even without `cap`.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import { Text, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import i18n from '../../messages/I18nWrapper';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import type { CoinCapDetail } from '../useCoinCapItem';
import { PediaFact } from './PediaFact';
import { marketStats } from './pediaFigures';
import { usePediaStyles } from './pediaStyles';

interface OverviewCardProps {
  symbol: string;
  name?: string;
  /**
   * Absent if the market service has no data; then only the name or symbol is filled in.
   */
  cap?: CoinCapDetail;
}

const UNKNOWN = '--';

export const OverviewCard = ({ symbol, name, cap }: OverviewCardProps) => {
  const str = useStr();
  const styles = usePediaStyles();
  const { exchangeRate } = useExchangeRate();
  const stats = cap && marketStats(cap);
  // For a number of coins, 0 means unknown as well, so it isn't formatted.
  const amount = (value: number | undefined) => (value ? i18n.number2ShortString(value) : UNKNOWN);
  // Here only undefined is unknown: a volume of 0 is shown as an amount. The market value is never
  // 0 because of missing data, since `marketStats` then leaves it undefined.
  const money = (value: SafeDecimal | number | undefined) =>
    value === undefined ? UNKNOWN : i18n.number2ShortString(SafeDecimal.mul(value, exchangeRate));

  return (
    <View style={styles.card}>
      <Text style={styles.title}>{str('pedia.basic_overview')}</Text>
      <View style={styles.row}>
        <PediaFact title={str('pedia.full_name')}>
          <View style={own.name}>
            <IconCoinMarket target={symbol} size={16} extra={name} />
            <Text style={[styles.value, own.nameText]}>{name || symbol}</Text>
          </View>
        </PediaFact>
        <PediaFact title={str('pedia.rank')}>{cap?.rank ? `#${cap.rank}` : UNKNOWN}</PediaFact>
      </View>
      <View style={styles.row}>
        <PediaFact title={str('pedia.circulate')}>{amount(cap?.circulate)}</PediaFact>
        <PediaFact title={str('pedia.coin_cap')}>{money(stats?.worth)}</PediaFact>
      </View>
      <View style={styles.row}>
        <PediaFact title={str('pedia.vol_24h')}>{money(cap?.volume_24h)}</PediaFact>
        <PediaFact title={str('pedia.supply')}>{amount(cap?.supply)}</PediaFact>
      </View>
      <View style={styles.row}>
        <PediaFact title={str('pedia.cap_proportion')}>
          <PercentBar percent={stats?.marketPercent} />
        </PediaFact>
        <PediaFact title={str('pedia.turnover_rate')}>
          <PercentBar percent={stats?.turnoverPercent} />
        </PediaFact>
      </View>
      <View style={styles.row}>
        <PediaFact title={str('pedia.circulation_rate')}>
          <PercentBar percent={stats?.circulationPercent} />
        </PediaFact>
        <View style={styles.column} />
      </View>
    </View>
  );
};

/**
 * A percentage as text with a bar below it. Without a value, the text is `--` and the track stays
 * empty.
 */
const PercentBar = ({ percent }: { percent?: SafeDecimal }) => {
  const styles = usePediaStyles();
  // The text shows the real value, but the bar must stay within its track. If coins worth 20 are
  // traded for 30 in a day, the turnover is 150%, and the bar stops at 100%.
  const filledPercent = Math.min(Math.max(percent?.toNumber() ?? 0, 0), 100);
  return (
    <View>
      <Text style={styles.value}>{percent ? unsignedPercent(percent) : UNKNOWN}</Text>
      <View style={[own.track, styles.track]}>
        <View style={[own.fill, styles.fill, { width: `${filledPercent}%` }]} />
      </View>
    </View>
  );
};

/**
 * Only the layout; the bar's colours come from the theme through `usePediaStyles`. `nameText`
 * comes after `styles.value` and resets its top margin to 0, because the row around the icon and
 * the name already has that margin.
 */
const own = StyleSheet.create({
  name: { flexDirection: 'row', alignItems: 'center', marginTop: 4 },
  nameText: { flexShrink: 1, marginTop: 0, marginLeft: 6 },
  track: { width: 100, height: 6, marginTop: 6, borderRadius: 3, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 3 },
});
