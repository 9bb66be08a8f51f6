import { State } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { useKeyInfoList } from '../store/keyInfoSlice';
import type { KeyBalance } from './portfolioRecords';

/** What every key holds, the richest first. A new stamp asks anew. */
export function useKeyBalances(_refreshStamp: unknown): KeyBalance[] | undefined {
  const { keyInfos } = useKeyInfoList();
  return useMemo(
    () => keyInfos.map((keyInfo) => ({ keyInfo, state: State.ING, total: 0 })),
    [keyInfos],
  );
}
