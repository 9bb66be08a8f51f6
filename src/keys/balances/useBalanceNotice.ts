import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { usePageActive } from '../../navigation/usePageActive';
import type { BalanceRequest } from './availableBalance';
import { isAnswerLate, pollBalance } from './pollBalance';

/**
 * The text that marks an old balance while the exchange doesn't answer; undefined while balances
 * arrive. The time without an answer counts from when the page becomes active.
 */
export function useBalanceNotice(request?: BalanceRequest): string | undefined {
  const str = useStr();
  const active = usePageActive();
  const poll = active && request ? pollBalance(request) : undefined;
  const [latePoll, setLatePoll] = useState<typeof poll>();

  useEffect(() => {
    if (!poll) return;
    const subscription = isAnswerLate(poll).subscribe((isLate) =>
      setLatePoll(isLate ? poll : undefined),
    );
    return () => {
      subscription.unsubscribe();
      setLatePoll(undefined);
    };
  }, [poll]);

  return poll && poll === latePoll ? str('balance_outdated') : undefined;
}
