import { useStr } from '@kestrelvane/ui_base';
import type { ShareRouteParams } from '../ShareRouteParams';
import { ShareCardFrame } from './ShareCardFrame';

type CommonShareViewProps = Pick<ShareRouteParams, 'base' | 'profitPercent'>;

/** The card with today's profit of one coin or of all coins together. */
export const CommonShareView = ({ base, profitPercent = 0 }: CommonShareViewProps) => {
  const str = useStr();
  // Joined without a blank, unlike the heading of a bot's card.
  const coinHeading = () => base + str(profitPercent >= 0 ? 'ROI' : 'grid_share_profit_negative');
  return (
    <ShareCardFrame
      heading={base ? coinHeading() : str('asset_account_balance_change')}
      percent={profitPercent}
      hasGainPicture={profitPercent > 0}
      headingTop={322}
    />
  );
};
