import { Constants } from '../device/Constants';

/**
 * Heights of the parts of the coin screen above a tab's content. The screen's list computes the
 * positions of its rows from them.
 */
export const TICKER_HEIGHT = 93;
export const INTERVAL_ROW_HEIGHT = 32;
export const CHART_GAP = 2;
export const TAB_STRIP_HEIGHT = 40;
export const HEIGHT_WITHOUT_CHART =
  TICKER_HEIGHT + INTERVAL_ROW_HEIGHT + CHART_GAP + TAB_STRIP_HEIGHT;

export const MAX_CHART_HEIGHT = 400;
/** In a low window, the tabs below the chart give way to it. */
const MIN_CHART_HEIGHT = 240;

const { screenHeight, statusBarHeight, safeBottom } = Constants;

/** Whether the screen has room for the chart at its full height. */
export const isTallScreen = screenHeight - statusBarHeight - safeBottom > 670;

/** On small screens the chart shrinks, so that the tabs are visible without scrolling. */
export const chartHeightOf = (listHeight: number): number =>
  Math.min(Math.max(listHeight - HEIGHT_WITHOUT_CHART, MIN_CHART_HEIGHT), MAX_CHART_HEIGHT);
