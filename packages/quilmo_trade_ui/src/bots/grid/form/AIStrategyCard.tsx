import { type AIGridStrategy, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { TouchableOpacity } from '../../../kit/text/TouchableOpacity';
import arrow from '../../../resource/images/arrow_right_16.png';

interface AIStrategyCardProps {
  theme: ThemeData;
  $st: Str;
  params: UserParams;
  strategy?: AIGridStrategy;
  isLoading: boolean;
  isUnreachable: boolean;
  onCopy: () => void;
}

const BACK_TEST_DAYS = 7;

const percentOf = (fraction: number) =>
  NumberCommonUtils.toPercent(SafeDecimal.mul(fraction, 100), false);

/** What the bot service proposes for the pair, and the way to change it by hand. */
export const AIStrategyCard = ({
  theme,
  $st,
  params,
  strategy,
  isLoading,
  isUnreachable,
  onCopy,
}: AIStrategyCardProps) => {
  const { top, bottom, symbol, profitPerGrid } = params;
  const grids = strategy && `(${strategy.grid_count} ${$st('trade_grid_count')})`;
  const profits = profitPerGrid?.map(percentOf).join('~') || '--';
  const returnColour =
    strategy && strategy.annualized < 0 ? theme.colorDecrease : theme.colorIncrease;
  const waiting = isUnreachable ? $st('network_error') : '--';
  const noStrategy = isLoading ? waiting : $st('trade_symbol_ai_no_result');

  const row = (title: string, value: string, colour?: string) => (
    <View style={styles.row}>
      <PText style={[styles.text, { color: colour ?? theme.c_6E727D_1 }]}>{title}</PText>
      <PText style={[styles.text, styles.value, { color: colour ?? theme.c_292C33_1 }]}>
        {value}
      </PText>
    </View>
  );
  return (
    <View style={[styles.card, { backgroundColor: theme.c_F8F9FB_3 }]}>
      {row(
        $st('ai_backtest', { days: BACK_TEST_DAYS }),
        strategy ? percentOf(strategy.annualized) : noStrategy,
        returnColour,
      )}
      {row(
        `${$st('trade_price_range')} (${symbol.quote})`,
        strategy ? `${bottom}-${top}` : $st('trade_please_set_myself'),
      )}
      {row(
        `${$st('trade_profit_per_grid')}(${$st('grid_transaction_detail_fee_deduct')})`,
        strategy ? `${profits} ${grids}` : $st('trade_please_set_myself'),
      )}
      <TouchableOpacity
        onPress={onCopy}
        style={[styles.copy, { borderColor: theme.c_DBDEE6_1 }]}
        touchViewStyle={styles.copyContent}
      >
        <View style={styles.copyContent}>
          <PText style={[styles.text, { color: theme.c_FF7028_2 }]}>
            {$st(strategy ? 'trade_copy_params_to_manual' : 'trade_selector_manual_type')}
          </PText>
          <Image source={arrow} style={[styles.arrow, { tintColor: theme.c_FF7028_2 }]} />
        </View>
      </TouchableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { paddingTop: 8, borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 34,
    paddingHorizontal: 12,
    paddingVertical: 6,
    gap: 12,
  },
  text: { flexShrink: 1, fontSize: 12, lineHeight: 17 },
  value: { fontWeight: Constants.bold, textAlign: 'right' },
  copy: { marginTop: 6, borderTopWidth: StyleSheet.hairlineWidth },
  copyContent: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    minHeight: 44,
    paddingHorizontal: 6,
  },
  arrow: { width: 16, height: 16 },
});
