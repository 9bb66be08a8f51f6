import { NumberCommonUtils, type Ticker } from '@kestrelvane/trade_lib';
import { useStn, useStr } from '@kestrelvane/ui_base';
import { WarningNote, type WarningNoteProps } from '../../widgets/WarningNote';
import { usePriceNotice } from './usePriceNotice';

interface OldPriceNoteProps extends Omit<WarningNoteProps, 'text'> {
  ticker: Ticker;
  precision?: number;
}

/**
 * Shows the price that a form uses while no new prices arrive. Users need to see it when they set a
 * trigger price: if the true price has already passed it, the trigger fires at once.
 */
export const OldPriceNote = ({ ticker, precision = 4, ...props }: OldPriceNoteProps) => {
  const str = useStr();
  const stn = useStn();
  const notice = usePriceNotice([ticker]);
  const formatPrice = () =>
    stn(NumberCommonUtils.formatterDecimal(ticker.latest, precision), precision);
  return (
    <WarningNote
      text={notice && `${str('grid_current_price')}: ${formatPrice()} (${notice})`}
      {...props}
    />
  );
};
