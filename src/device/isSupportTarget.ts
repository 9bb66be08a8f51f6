import { Constants } from './Constants';
import { ShareTarget } from './shareKinds';

/** Whether this device can share pictures to the target, such as another app. */
export const isSupportTarget = (target: ShareTarget): boolean => {
  switch (target) {
    case ShareTarget.SavePicture:
    case ShareTarget.Other:
      return true;
    case ShareTarget.WeChatTimeline:
      // The timeline is a part of the WeChat app, so it is available if WeChat is installed.
      return Constants.installedApp[ShareTarget.WeChat] === true;
    default:
      return Constants.installedApp[target] === true;
  }
};
