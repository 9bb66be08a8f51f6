import { Constants } from '../text/Constants';

/**
 * The keyboard of fields that allow negative numbers: the numeric keyboard of iPhones has no minus.
 */
export const SIGNED_KEYBOARD = Constants.isAndroid ? 'numeric' : 'numbers-and-punctuation';
