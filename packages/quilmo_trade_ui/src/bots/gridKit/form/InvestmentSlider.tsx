import type { UserParams } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { TradeSlider } from '../../../kit/widgets/TradeSlider';
import { investmentNote, investmentTitle } from './investmentLabel';

interface InvestmentSliderProps {
  theme: ThemeData;
  $st: Str;
  params: UserParams;
  /** The part of what is available, from 0 to 1. */
  onMoved: (position: number) => void;
}

export const InvestmentSlider = ({ theme, $st, params, onMoved }: InvestmentSliderProps) => (
  <TradeSlider
    aria-label={investmentTitle(params, $st)}
    progress={params.investPercent}
    mainColor={investmentNote(params, $st) ? theme.warning : theme.quilmo}
    bgColor={theme.c_DBDEE6_1}
    onProgressChanged={({ nativeEvent }) => onMoved(nativeEvent.progress || 0)}
  />
);
