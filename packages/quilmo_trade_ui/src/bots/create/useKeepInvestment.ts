import type { EditSource } from '@kestrelvane/trade_processors';
import { useEffectEvent, useLayoutEffect } from 'react';

/**
 * Keeps the entered investment when the user's balance changes. The same investment is then another
 * fraction of the balance, but a slider that the user has moved stays where it is. So the
 * investment is entered again as text, which the slider follows.
 */
export const useKeepInvestment = (
  source: EditSource,
  { invest, totalAvailable }: { invest: string; totalAvailable: string },
  setInvest: (invest: string) => void,
): void => {
  const enterAsText = useEffectEvent(() => {
    if (source === 'slider') setInvest(invest);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new balance
  useLayoutEffect(() => enterAsText(), [totalAvailable]);
};
