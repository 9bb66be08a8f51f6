import { useSelector } from 'react-redux';
import type { AppStoreState } from './AppState';

export const useAppSelector = useSelector.withTypes<AppStoreState>();
