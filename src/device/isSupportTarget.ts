import { Constants } from './Constants';
import { ShareTarget } from './shareKinds';

/** Whether this device can take a shared picture to the target. */
export const isSupportTarget = (target: ShareTarget): boolean => {
  switch (target) {
    case ShareTarget.SavePicture:
    case ShareTarget.Other:
      return true;
    case ShareTarget.WeChatTimeline:
      // A place inside that app, not an app of its own.
      return Constants.installedApp[ShareTarget.WeChat] === true;
    default:
      return Constants.installedApp[target] === true;
  }
};
