/*
 * Keeps the chosen spacing in React state and in local storage. It starts with the first entry of
 * the list, until the stored choice has been read.
 */
import { useEffect, useState } from 'react';
import { LocalStorageKeys, LocalStorageTool } from '../../kit/host/LocalStorageTool';
import { GridTypeList } from '../manualTradeConstants';

type GridTypeItem = (typeof GridTypeList)[number];

const { GridProGirdType } = LocalStorageKeys;

/** How prices are spaced: as the user chose last, here or for a grid bot. */
export const useGridType = () => {
  const [gridType, setGridType] = useState<GridTypeItem>(GridTypeList[0]);

  useEffect(() => {
    const reading = LocalStorageTool.get(GridProGirdType).subscribe((stored) => {
      // A stored type that is not in the list leaves the current entry in place.
      const item = GridTypeList.find(({ type }) => type === stored);
      if (item) setGridType(item);
    });
    // Keeps a late read from setting state after unmounting.
    return () => reading.unsubscribe();
  }, []);

  const choose = (item: GridTypeItem) => {
    LocalStorageTool.set(GridProGirdType, item.type);
    setGridType(item);
  };
  return [gridType, choose] as const;
};
