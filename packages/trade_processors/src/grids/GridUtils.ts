import { useBalanceDisplay, useTotalBalance } from './old/balanceTexts';
import { checkBalanceEnoughRequest } from './old/checkBalanceEnoughRequest';
import { transRequireBalanceErrMsg } from './old/engineErrors';
import { getProfitPerGrid } from './old/getProfitPerGrid';
import { checkGridBalance, processCheckGridBalanceResult } from './old/gridBalance';
import { requireGridPerVolume } from './old/requireGridPerVolume';
import { useGridAIStrategy } from './old/useGridAIStrategy';
import { useMinTotalBalance } from './old/useMinTotalBalance';
import { useMoonStrategy } from './old/useMoonStrategy';
import { useRequiredBalance } from './old/useRequiredBalance';

/**
 * Suggested price ranges for grids, and the checks before a grid bot of the first generation is
 * created.
 */
export const GridUtils = {
  checkGridBalance,
  processCheckGridBalanceResult,
  requireGridPerVolume,
  getProfitPerGrid,
  useTotalBalance,
  useBalanceDisplay,
  useGridAIStrategy,
  useMoonStrategy,
  useMinTotalBalance,
  checkBalanceEnoughRequest,
  transRequireBalanceErrMsg,
  useRequiredBalance,
} as const;
