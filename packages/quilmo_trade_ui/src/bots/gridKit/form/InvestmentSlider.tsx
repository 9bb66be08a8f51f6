/*
 * Shows the invested share of the balance as a slider. The position comes from `params` and a move
 * is only reported, so the caller has to feed the new fraction back; any investment state except
 * "normal" marks the slider as invalid.
 */
import type { UserParams } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { investmentTitle } from './investmentLabel';

interface InvestmentSliderProps {
  params: UserParams;
  /** Called with the chosen fraction of the available balance, from 0 to 1. */
  onMoved: (fraction: number) => void;
}

export const InvestmentSlider = ({ params, onMoved }: InvestmentSliderProps) => {
  const $st = useStr();
  return (
    <FractionSlider
      title={investmentTitle(params, $st)}
      fraction={params.investPercent}
      isInvalid={params.investState.state !== 'normal'}
      onMoved={onMoved}
    />
  );
};
