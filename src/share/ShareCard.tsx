/*
 * Chooses the card by the `type` route parameter, and shows nothing for a screenshot without its
 * `uri`, a bot without its `data` or a type that isn't listed.
 */
import { botShareTypes, ShareType } from '../device/shareKinds';
import { CommonShareView } from './cards/CommonShareView';
import { OrderShareView } from './cards/OrderShareView';
import { ScreenShotShareView } from './cards/ScreenShotShareView';
import type { ShareRouteParams } from './ShareRouteParams';

/**
 * Undefined entries are dropped, since `includes` would otherwise accept a missing `type` as a
 * bot.
 */
const botKinds: readonly (string | undefined)[] = [
  ...Object.values(botShareTypes).filter((type) => type !== undefined),
  ShareType.martingale,
];

export const ShareCard = ({ type, data, uri, base, profitPercent }: ShareRouteParams) => {
  if (type === ShareType.screen_shot) return uri ? <ScreenShotShareView uri={uri} /> : null;
  if (type === ShareType.profit) {
    return <CommonShareView base={base} profitPercent={profitPercent} />;
  }
  return data && botKinds.includes(type) ? <OrderShareView order={data} /> : null;
};
