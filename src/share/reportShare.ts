import { Report } from '../device/Report';
import { type ShareTarget, ShareType } from '../device/shareKinds';
import { AppRouterName } from '../navigation/routeNames';
import type { ShareRouteParams } from './ShareRouteParams';

function itemOf({ type, data, base }: Partial<ShareRouteParams>): string {
  if (type === ShareType.screen_shot) return AppRouterName.Share;
  return data?.id ?? base ?? '';
}

export const reportShare = (params: Partial<ShareRouteParams>, target: ShareTarget): void =>
  Report.share(params.type ?? '', itemOf(params), target);
