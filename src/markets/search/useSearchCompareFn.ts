import { useMemo } from 'react';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { createSearchCompare } from './searchOrder';

/** Compares search results, with the exchanges of the user's keys first. */
export const useSearchCompareFn = () => {
  const { keyInfos } = useKeyInfoList();
  return useMemo(() => createSearchCompare(keyInfos.map(({ exchange }) => exchange)), [keyInfos]);
};
