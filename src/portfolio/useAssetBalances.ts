import { useMemo } from 'react';
import type { KeyBalance } from '../keys/keyBalances';
import { assetBalances } from './assetBalances';
import type { AssetBalance } from './portfolioRecords';

/** How the value of all keys is spread over coins. */
export const useAssetBalances = (
  keyBalances: readonly KeyBalance[] | undefined,
): AssetBalance[] | undefined =>
  useMemo(() => keyBalances && assetBalances(keyBalances), [keyBalances]);
