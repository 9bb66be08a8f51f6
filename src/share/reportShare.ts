import { Report } from '../device/Report';
import { type ShareTarget, ShareType } from '../device/shareKinds';
import { navigationRef } from '../navigation/navigationRef';
import { getRoutePath } from '../navigation/routePath';
import type { ShareRouteParams } from './ShareRouteParams';

/** The name of the page below the share page, of which the user took the screenshot. */
function nameOfPageBelow(): string {
  const pageBelow = navigationRef.getRootState()?.routes.at(-2);
  return getRoutePath(pageBelow?.state).at(-1) ?? pageBelow?.name ?? '';
}

function itemOf({ type, data, base }: ShareRouteParams): string {
  return type === ShareType.screen_shot ? nameOfPageBelow() : (data?.id ?? base ?? '');
}

export const reportShare = (params: ShareRouteParams, target: ShareTarget): void =>
  Report.share(params.type ?? '', itemOf(params), target);
