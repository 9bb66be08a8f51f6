import { GRID_TYPE } from '@kestrelvane/trade_lib';
import { useEffect, useEffectEvent, useState } from 'react';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import {
  FIRST_INPUTS,
  followOrigin,
  type InputsOrigin,
  investing,
  isSameOrigin,
  type ManualInputs,
  NO_FIGURES,
} from './manualInputs';

const { GridProGirdType, GridProUseAnotherCoin } = LocalStorageKeys;

const isGridType = (text: string | undefined): text is GRID_TYPE =>
  text === GRID_TYPE.arithmetic || text === GRID_TYPE.geometric;

/** The inputs of the manual panel: emptied for another pair, and filled by a bot to copy. */
export const useManualInputs = (origin: InputsOrigin) => {
  const [held, setHeld] = useState(() => ({ inputs: followOrigin(FIRST_INPUTS, origin), origin }));
  const inputs = followOrigin(held.inputs, origin, held.origin);
  if (inputs !== held.inputs || !isSameOrigin(held.origin, origin)) {
    setHeld({ inputs, origin });
  }

  const change = (changes: Partial<ManualInputs>) =>
    setHeld((now) => ({ ...now, inputs: { ...now.inputs, ...changes } }));

  const chooseCoins = (useAllCoins: boolean) => change(investing(useAllCoins));

  const restoreCoins = useEffectEvent((text: string | undefined) => {
    if (text && (text === 'true') !== inputs.useAllCoins) chooseCoins(text === 'true');
  });
  const restoreGridType = useEffectEvent((text: string | undefined) => {
    if (isGridType(text)) change({ gridType: text });
  });
  const isCopy = origin.exchangeOrder !== undefined;
  useEffect(() => {
    if (isCopy) return undefined;
    const reading = LocalStorageTool.get(GridProUseAnotherCoin).subscribe(restoreCoins);
    reading.add(LocalStorageTool.get(GridProGirdType).subscribe(restoreGridType));
    return () => reading.unsubscribe();
  }, [isCopy]);

  return {
    inputs,
    change,
    clear: () => change(NO_FIGURES),
    setUseAllCoins: (useAllCoins: boolean) => {
      LocalStorageTool.set(GridProUseAnotherCoin, String(useAllCoins));
      chooseCoins(useAllCoins);
    },
    setGridType: (gridType: GRID_TYPE) => {
      LocalStorageTool.set(GridProGirdType, gridType);
      change({ gridType });
    },
  };
};
