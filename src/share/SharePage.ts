import { Constants } from '../device/Constants';
import { ShareModalAndroid } from './ShareModalAndroid';
import { ShareModalIOS } from './ShareModalIOS';

/** iOS has a share sheet that knows all apps; on Android the app offers them itself. */
export default Constants.isAndroid ? ShareModalAndroid : ShareModalIOS;
