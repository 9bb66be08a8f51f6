/*
 * Switches the investment input between two modes by `useAllCoins`, which decides the coin, the
 * decimals, the help text and what stands below the field. Edits leave through the two callbacks,
 * and all values shown come from `params`.
 */
import type { UserParams } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { PText } from '../../../kit/text/PText';
import { DetailLabelInput } from './DetailLabelInput';
import { InvestmentSlider } from './InvestmentSlider';
import { investmentLabel, investmentTitle } from './investmentLabel';
import { ManualBalanceLine } from './ManualBalanceLine';

interface ManualInvestmentProps {
  params: UserParams;
  onTextChanged: (text: string) => void;
  /**
   * Called only in the mode for the total, since the slider isn't rendered when both coins are
   * invested.
   */
  onSliderMoved: (position: number) => void;
}

/**
 * The field for the investment. Usually it is the total, with a slider. If the grid invests both
 * coins, users enter the amount for each grid instead, and see how much all grids need.
 */
export const ManualInvestment = ({
  params,
  onTextChanged,
  onSliderMoved,
}: ManualInvestmentProps) => {
  const theme = useTheme();
  const { surface, text, warning } = coloursOf(theme);
  const $st = useStr();
  const { useAllCoins, symbol, earnCoinDisplay, earnPrecision, needBase, needQuote } = params;
  // An amount for each grid is entered in the base coin, even though the bot then needs both
  // coins.
  const coin = useAllCoins ? symbol.baseDisplay : earnCoinDisplay;
  const title = investmentTitle(params, $st);
  // Affects the tint alone: the text stays as entered, and the user can go on editing it.
  const isRefused = params.investState.state !== 'normal';
  // The decimals follow the coin of the amount: `symbol.amount` for the base coin, otherwise
  // `earnPrecision`. If the chosen one is undefined, the field gets 0 decimals.
  return (
    <View style={styles.block}>
      <DetailLabelInput
        theme={theme}
        label={investmentLabel(params, coin, $st)}
        labelBG={surface}
        tintColor={isRefused ? warning : undefined}
        tip={{
          title,
          content: useAllCoins
            ? $st('trade_grid_per_volume_desc', { coin })
            : $st('trade_total_investment_desc'),
          enter: $st('button_ok'),
        }}
        value={params.invest}
        precision={(useAllCoins ? symbol.amount : earnPrecision) ?? 0}
        onTextChanged={onTextChanged}
        bottomView={<ManualBalanceLine params={params} />}
      />
      {useAllCoins ? (
        <PText style={[styles.need, { color: text }]}>
          {`${$st('trade_required_balance')}: ${needBase || '0'} ${symbol.baseDisplay} + ${needQuote || '0'} ${symbol.quote}`}
        </PText>
      ) : (
        <InvestmentSlider params={params} onMoved={onSliderMoved} />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  block: { gap: 14 },
  need: { fontSize: 12, lineHeight: 18 },
});
