import { useStr } from '@kestrelvane/ui_base';
import { ShareCardFrame } from './ShareCardFrame';

interface CommonShareViewProps {
  /** Empty for all that the user holds. */
  base?: string;
  /** In per cent. */
  profitPercent?: number;
}

/** What a coin has earned today, or all coins together. */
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
