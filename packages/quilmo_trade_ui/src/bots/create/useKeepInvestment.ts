import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';

/**
 * When the balance changes, keeps the investment and moves the slider. The investment then counts
 * as typed; otherwise a tap on the slider's old position would do nothing.
 */
export const useKeepInvestment = (
  source: EditSource,
  { invest, totalAvailable }: { invest: string; totalAvailable: string },
  setInvest: (invest: string) => void,
): void => {
  const [balance, setBalance] = useState(totalAvailable);
  if (balance === totalAvailable) return;
  setBalance(totalAvailable);
  if (source === 'slider') setInvest(invest);
};
