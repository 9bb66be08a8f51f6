import { useStr } from '@kestrelvane/ui_base';
import { ShareCardFrame } from './ShareCardFrame';

interface CommonShareViewProps {
  /** The coin whose profit is shown; empty for all coins together. */
  base?: string;
  /** The profit in percent: 5 means +5 %. */
  profitPercent?: number;
}

/** The card with today's profit of one coin or of all coins together. */
export const CommonShareView = ({ base, profitPercent = 0 }: CommonShareViewProps) => {
  const str = useStr();
  const coinHeading = () => base + str(profitPercent >= 0 ? 'ROI' : 'grid_share_profit_negative');
  return (
    <ShareCardFrame
      heading={base ? coinHeading() : str('asset_account_balance_change')}
      percent={profitPercent}
      hasGainPicture={profitPercent > 0}
      isRich={profitPercent > 0}
      headingTop={322}
    />
  );
};
