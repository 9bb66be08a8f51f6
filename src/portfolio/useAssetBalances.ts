import { useMemo } from 'react';
import { assetBalances } from './assetBalances';
import type { KeyBalance } from './keyBalances';
import type { AssetBalance } from './portfolioRecords';

/** How the value of all keys is spread over coins. */
export const useAssetBalances = (
  keyBalances: readonly KeyBalance[] | undefined,
): AssetBalance[] | undefined =>
  useMemo(() => keyBalances && assetBalances(keyBalances), [keyBalances]);
