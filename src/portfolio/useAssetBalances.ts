import { useMemo } from 'react';
import type { KeyBalance } from '../keys/keyBalances';
import { assetBalances } from './assetBalances';
import type { AssetBalance } from './portfolioRecords';

/** The balances of all keys, added up by coin. */
export const useAssetBalances = (
  keyBalances: readonly KeyBalance[] | undefined,
): AssetBalance[] | undefined =>
  useMemo(() => keyBalances && assetBalances(keyBalances), [keyBalances]);
