/*
 * Pairs the text field for a leveraged investment with its slider. Both report through `change`
 * and show what comes back in `params`.
 */
import type { UserParams } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { FieldDetail } from './DetailFrame';
import type { GridInputs } from './gridInputs';
import { InvestmentSlider } from './InvestmentSlider';
import { investmentNote } from './investmentLabel';
import { LeverageInvestInput } from './LeverageInvestInput';

interface LeveragedInvestmentProps extends FieldDetail {
  params: UserParams;
  /**
   * Each edit carries its `source`, "text" or "slider", in the same call as the value, which tells
   * the form which of the two inputs was used last.
   */
  change: (changes: Partial<GridInputs>) => void;
  placeholder: string;
  suffixText?: string;
  tagView?: ReactNode;
}

export const LeveragedInvestment = ({ params, change, ...input }: LeveragedInvestmentProps) => {
  const theme = useTheme();
  const $st = useStr();
  // Empty unless the investment is too small or too large. An empty note also leaves `inputStyle`
  // undefined, so the number keeps its normal colour.
  const warning = investmentNote(params, $st);
  const warningStyle = { color: coloursOf(theme).warning };
  return (
    <View style={styles.block}>
      <LeverageInvestInput
        {...input}
        theme={theme}
        value={params.invest}
        onChanged={(invest) => change({ invest, source: 'text' })}
        precision={params.earnPrecision}
        inputStyle={warning ? warningStyle : undefined}
        rightText={warning}
        rightTextStyle={warningStyle}
      />
      <InvestmentSlider
        params={params}
        onMoved={(slider) => change({ slider, source: 'slider' })}
      />
    </View>
  );
};

const styles = StyleSheet.create({ block: { gap: 14 } });
