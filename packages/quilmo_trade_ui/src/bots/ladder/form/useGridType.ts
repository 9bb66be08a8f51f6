import { GRID_TYPE } from '@kestrelvane/trade_lib';
import { useState } from 'react';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';

/** The ways to space the prices of a ladder's orders: by equal differences or by equal ratios. */
export const GridTypeList = [
  { type: GRID_TYPE.arithmetic, name: 'grid_arithmetic' },
  { type: GRID_TYPE.geometric, name: 'grid_geometric' },
] as const;

type GridTypeItem = (typeof GridTypeList)[number];

const { GridProGirdType } = LocalStorageKeys;

/**
 * Holds how the prices of a ladder's orders are spaced. Starts with the user's last choice, made
 * here or in the form of a grid bot.
 */
export const useGridType = () => {
  const [gridType, setGridType] = useState<GridTypeItem>(GridTypeList[0]);

  useRestoreChoice(GridProGirdType, (stored) => {
    const item = GridTypeList.find(({ type }) => type === stored);
    if (item) setGridType(item);
  });

  const saveGridType = (item: GridTypeItem) => {
    LocalStorageTool.set(GridProGirdType, item.type);
    setGridType(item);
  };
  return [gridType, saveGridType] as const;
};
