import { useStr } from '@kestrelvane/ui_base';
import { ShareCardFrame } from './ShareCardFrame';

interface CommonShareViewProps {
  /** The coin. Empty for all coins together. */
  base?: string;
  /** 5 means +5 %. */
  profitPercent?: number;
}

/** Today's profit of one coin or of all coins together. */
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
