import { Constants } from '../device/Constants';

/** Heights of the parts above the tabs' pages. The list finds its rows by them. */
export const TICKER_HEIGHT = 93;
export const INTERVAL_ROW_HEIGHT = 32;
export const CHART_GAP = 2;
export const TAB_STRIP_HEIGHT = 40;
export const HEIGHT_WITHOUT_CHART =
  TICKER_HEIGHT + INTERVAL_ROW_HEIGHT + CHART_GAP + TAB_STRIP_HEIGHT;

export const MAX_CHART_HEIGHT = 400;

const { screenHeight, statusBarHeight, safeBottom } = Constants;

/** Has room for the whole chart, whatever the list's height. */
export const isTallScreen = screenHeight - statusBarHeight - safeBottom > 670;

/** On a low screen the list shows everything down to the tabs at once. */
export const chartHeightOf = (listHeight: number): number =>
  Math.min(Math.max(listHeight - HEIGHT_WITHOUT_CHART, 0), MAX_CHART_HEIGHT);
