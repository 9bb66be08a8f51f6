import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { ShareSlider } from '../../../kit/widgets/ShareSlider';
import { investmentNote, investmentTitle } from './investmentLabel';

interface InvestmentSliderProps {
  $st: Str;
  params: UserParams;
  /** The fraction of the available balance, from 0 to 1. */
  onMoved: (share: number) => void;
}

export const InvestmentSlider = ({ $st, params, onMoved }: InvestmentSliderProps) => (
  <ShareSlider
    title={investmentTitle(params, $st)}
    share={params.investPercent}
    isRefused={investmentNote(params, $st) !== ''}
    onMoved={onMoved}
  />
);
