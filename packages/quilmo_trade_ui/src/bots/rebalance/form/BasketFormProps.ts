import type { SmartRebalanceParam } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import type { Observable } from 'rxjs';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface BasketFormProps extends BaseTradingProps {
  /** Emits once for a new bot, and ends silently when the user doesn't confirm it. */
  onCreateOrder: (
    request: { smartRebalance?: SmartRebalanceParam },
    coins: readonly SRCoinEntry[],
  ) => Observable<boolean>;
}
