import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useStn, useStr } from '@kestrelvane/ui_base';
import type { StyleProp, TextStyle } from 'react-native';
import { WarningNote } from '../../widgets/WarningNote';
import { usePriceNotice } from './usePriceNotice';

interface OldPriceNoteProps {
  latest: number;
  precision?: number;
  style?: StyleProp<TextStyle>;
}

/**
 * Shows the price that a form uses while no new prices arrive. Users need to see it when they set a
 * trigger price: if the true price has already passed it, the trigger fires at once.
 */
export const OldPriceNote = ({ latest, precision = 4, style }: OldPriceNoteProps) => {
  const str = useStr();
  const stn = useStn();
  const notice = usePriceNotice();
  const formatPrice = () => stn(NumberCommonUtils.formatterDecimal(latest, precision), precision);
  return (
    <WarningNote
      text={notice && `${str('grid_current_price')}: ${formatPrice()} (${notice})`}
      style={style}
    />
  );
};
