import { Constants } from '../device/Constants';
import { ShareModalAndroid } from './ShareModalAndroid';
import { ShareModalIOS } from './ShareModalIOS';

/** On iOS the system's share sheet lists the target apps. On Android this page lists them. */
export default Constants.isAndroid ? ShareModalAndroid : ShareModalIOS;
