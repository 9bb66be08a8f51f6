/*
 * Draws the head of one API key's card: the key, its total with the change since midnight, and the
 * titles of the coin columns. With coins, the card stays open at the bottom for the rows that
 * follow. Without them, the figures are left out, KeyStatus gives the reason under the titles, and
 * the card is closed. A late key shows a notice in place of its change, and hiding the balance
 * masks the total and blanks the line below it.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { SafeDecimal, State } from '@kestrelvane/trade_lib';
import { Text, useColours, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import expiredIcon from '../images/keys/ic_expired.png';
import {
  hasLateKey,
  isBalanceOld,
  isBalanceUnsupported,
  type KeyBalance,
} from '../keys/balances/keyBalances';
import { HIDDEN_FIGURE } from '../keys/balances/useWorthText';
import { toDisplayName } from '../keys/keyInfoList';
import { AutoFitText } from '../widgets/AutoFitText';
import { IconCoinMarket } from '../widgets/IconCoinMarket';
import type { KeyBalancePoint } from './portfolioRecords';
import { createPortfolioStyles } from './portfolioStyles';
import { balanceChange } from './totalBalanceFigures';
import { changeText, useDollarText } from './useDollarText';

interface BalanceHeaderProps {
  /** The balance of the API key at midnight; undefined when unknown. */
  keyTodayInitBalance: KeyBalancePoint | undefined;
  keyBalance: KeyBalance;
  /** Whether the key has coins, which are listed below this header. */
  haveData: boolean;
  hideBalance: boolean;
}

/**
 * The header above the coins of one API key. If the key has no coins to show, the header says why.
 */
export const BalanceHeader = memo((props: BalanceHeaderProps) => {
  const { keyTodayInitBalance, keyBalance, haveData, hideBalance } = props;
  const { keyInfo, balance, total } = keyBalance;
  const str = useStr();
  const text = useDollarText();
  const shared = useStyle(createPortfolioStyles);
  const { warning } = useColours();
  // The change needs a balance that has arrived, a known balance at midnight and a total that
  // isn't old. An old total compared with this midnight's balance would give a change that isn't
  // today's.
  const today =
    balance && keyTodayInitBalance && !isBalanceOld(keyBalance)
      ? balanceChange({
          opening: new SafeDecimal(keyTodayInitBalance.balance),
          current: new SafeDecimal(total),
        })
      : undefined;
  const isLate = hasLateKey([keyBalance]);
  // A change of exactly 0 gets the tone of a rise. If the balance is hidden or the change unknown,
  // this is false or undefined, which a style list ignores.
  const tone = !hideBalance && today && (today.percent < 0 ? shared.fall : shared.rise);
  // The notice wins even when a change could be computed. Its warning colour stands after `tone`
  // in the style list and so overrides it.
  const changeOrNotice = isLate ? str('network_error') : changeText(text, today);
  // The order matches the columns of BalanceItemView: name over price, balance over available
  // amount, value over today's change. The titles are also the React keys below, so they must
  // differ from each other in every language.
  const titles = [
    `${str('list_header.coin')}/${str('list_header.price')}`,
    `${str('list_header.quantity')}/${str('balance_tradable')}`,
    str('trade_history_today_profit'),
  ];

  return (
    <View style={[shared.card, shared.cardStart, !haveData && shared.cardEnd]}>
      <View style={styles.key}>
        <IconCoinMarket type="market" target={keyInfo.exchange} size={28} />
        <View style={styles.name}>
          <Text style={[shared.figure, styles.nameText]} numberOfLines={1}>
            {toDisplayName(keyInfo)}
          </Text>
          {keyInfo.isExpired && <Image source={expiredIcon} style={styles.expired} />}
        </View>
        {haveData && (
          <View style={styles.figures}>
            <AutoFitText style={[shared.figure, shared.right]}>
              {hideBalance ? HIDDEN_FIGURE : text.amount(total) + text.currency}
            </AutoFitText>
            <AutoFitText
              style={[shared.note, shared.plain, shared.right, tone, isLate && { color: warning }]}
            >
              {hideBalance ? '' : changeOrNotice}
            </AutoFitText>
          </View>
        )}
      </View>
      <View style={styles.titles}>
        {titles.map((title, index) => (
          <AutoFitText key={title} style={[shared.note, styles.title, index > 0 && shared.right]}>
            {title}
          </AutoFitText>
        ))}
      </View>
      {!haveData && <KeyStatus keyBalance={keyBalance} />}
    </View>
  );
});

/**
 * The order of the checks matters. An unsupported key gets its own note whatever its state is. A
 * balance that has arrived comes before the failure, so a key without coins still reads as empty
 * if its state is failed. What remains, neither a balance nor a failure, counts as loading.
 */
const KeyStatus = ({ keyBalance: { keyInfo, state, balance } }: { keyBalance: KeyBalance }) => {
  const str = useStr();
  const { textSoft, warning } = useColours();
  const note = (id: string, color = textSoft) => (
    <Text style={[styles.status, { color }]}>{str(id)}</Text>
  );
  if (isBalanceUnsupported(keyInfo)) return note('balance_bitget_click_content');
  if (balance) return note('no_balance');
  if (state === State.FAILED) return note('error_get_balance_failed', warning);
  return <LoadingView style={styles.loading} />;
};

/**
 * The titles share the width equally with a gap of 8, as the columns in BalanceItemView do. Change
 * both together, or the titles no longer stand above their columns.
 */
const styles = StyleSheet.create({
  key: { minHeight: 52, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', marginHorizontal: 8 },
  nameText: { flexShrink: 1 },
  expired: { width: 14, height: 14, marginLeft: 4 },
  // Without the minimum, `AutoFitText` would start with the width of a dash, and a total that arrives
  // later would be tiny at first.
  figures: { minWidth: '40%', maxWidth: '60%' },
  titles: { flexDirection: 'row', gap: 8, paddingBottom: 4 },
  title: { flex: 1, fontSize: 11, lineHeight: 16 },
  status: { paddingVertical: 16, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  loading: { minHeight: 50, marginBottom: 8 },
});
