import { Constants } from '../device/Constants';

/**
 * Whether the browser enlarges the page to 150 % or more. Rows then leave out icons and have narrower
 * columns, so that there is room for names and prices.
 */
export const isPageEnlarged = Constants.screenWidth < 300;
