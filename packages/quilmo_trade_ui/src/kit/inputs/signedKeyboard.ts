import { Constants } from '../text/Constants';

/** The keys for plain numbers have no minus on iPhones. */
export const SIGNED_KEYBOARD = Constants.isAndroid ? 'numeric' : 'numbers-and-punctuation';
