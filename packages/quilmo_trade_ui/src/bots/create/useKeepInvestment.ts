import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';

/**
 * A new balance leaves the investment as it is, and the slider moves to its new share. From then on
 * the investment counts as typed, or a tap on the slider's former place would change nothing.
 */
export const useKeepInvestment = (
  source: EditSource,
  { invest, totalAvailable }: { invest: string; totalAvailable: string },
  lead: (invest: string) => void,
): void => {
  const [balance, setBalance] = useState(totalAvailable);
  if (balance === totalAvailable) return;
  setBalance(totalAvailable);
  if (source === 'slider') lead(invest);
};
