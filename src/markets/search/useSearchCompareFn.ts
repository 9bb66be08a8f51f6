import { useMemo } from 'react';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { createSearchCompare } from './searchOrder';

/** Puts found markets in the order in which the user is likely to want them. */
export const useSearchCompareFn = () => {
  const { keyInfos } = useKeyInfoList();
  return useMemo(() => createSearchCompare(keyInfos.map(({ exchange }) => exchange)), [keyInfos]);
};
