import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { ArbitrageUserParams } from '@kestrelvane/trade_processors';
import { coloursOf, type Str, useStr, useTheme } from '@kestrelvane/ui_base';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { FigureRow } from '../../create/FigureRow';
import type { ArbitrageInputs } from './useArbitrageInputs';

type Investment = Pick<
  ArbitrageUserParams,
  'invest' | 'investPercent' | 'investState' | 'minInvest' | 'precision' | 'balance'
>;

/**
 * Returns the text to show when the amount is out of range, or undefined when it is normal. A
 * state other than "normal" and "large" gets the minimum message: with `min` 50 and the unit USDT,
 * the text names 50 and ends in "USDT".
 */
export const investmentWarning = (
  { investState: { state, min, max } }: Pick<Investment, 'investState'>,
  unit: string,
  $st: Str,
): string | undefined => {
  if (state === 'normal') return undefined;
  return state === 'large'
    ? `${$st('trade_invest_range_max', { max })} ${unit}`
    : `${$st('trade_invest_range_min', { min })} ${unit}`;
};

interface ArbitrageInvestmentProps {
  params: Investment;
  /** The coin that is invested. Undefined until it is known. */
  unit: string | undefined;
  onChange: (inputs: Partial<ArbitrageInputs>) => void;
}

/**
 * The text field and the slider are two ways to edit one amount, and neither keeps it here. Each
 * reports its edit with a `source`, and the caller passes the resulting amount and fraction back
 * in `params`. A warning takes the place of the field's label and tints it.
 */
export const ArbitrageInvestment = ({ params, unit, onChange }: ArbitrageInvestmentProps) => {
  const $st = useStr();
  const theme = useTheme();
  const { warning } = coloursOf(theme);
  const { minInvest: min, precision } = params;
  const title = $st('trade_total_investment');
  // The minimum is shown only once both it and the coin are known, so the label never has an
  // amount without a unit.
  const bounds = unit && min ? ` (${$st('trade_invest_range_min', { min })} ${unit})` : '';
  const warningText = investmentWarning(params, unit ?? '', $st);
  const available = NumberCommonUtils.formatterDecimalToStr(params.balance, precision);
  return (
    <>
      <LabelInput2
        label={warningText ?? title + bounds}
        tintColor={warningText && warning}
        value={params.invest}
        onTextChanged={(text) => onChange({ source: 'text', text })}
        precision={precision}
      />
      <FractionSlider
        title={title}
        fraction={params.investPercent}
        isInvalid={warningText !== undefined}
        onMoved={(progress) => onChange({ source: 'slider', progress })}
      />
      <FigureRow
        title={$st('trade_invest_range_available')}
        value={unit ? `= ${available} ${unit}` : UNKNOWN_FIGURE}
      />
    </>
  );
};
