/*
 * Gives `useSelector` the state's type, so selectors needn't declare it.
 */
import { useSelector } from 'react-redux';
import type { AppStoreState } from './AppStoreState';

export const useAppSelector = useSelector.withTypes<AppStoreState>();
