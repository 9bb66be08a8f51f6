import { nowInSeconds } from '../device/nowInSeconds';
import type { AppAction } from './AppAction';
import type { MixData } from './AppStoreState';
import { TYPE_SET_PORTFOLIO_UPDATE_TIME } from './actionTypes';
import { dispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

/**
 * Creates a new `MixData` for every update, so that components notice two updates within the same
 * second.
 */
export function mixDataReducer(
  state: MixData = { portfolioUpdateTime: 0 },
  action: AppAction,
): MixData {
  return action.type === TYPE_SET_PORTFOLIO_UPDATE_TIME
    ? { portfolioUpdateTime: action.data }
    : state;
}

export function updatePortfolioUpdateTime(): void {
  dispatch(TYPE_SET_PORTFOLIO_UPDATE_TIME, nowInSeconds());
}

export const usePortfolioUpdateTime = () =>
  useAppSelector((state) => state.mixData.portfolioUpdateTime);
