import type { SmartRebalanceParam } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import type { Observable } from 'rxjs';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface BasketFormProps extends BaseTradingProps {
  /**
   * Asks the user to confirm the basket and creates the bot. Emits once when the bot is created.
   * Completes without a value if the user doesn't confirm.
   */
  onCreateOrder: (
    request: { smartRebalance?: SmartRebalanceParam },
    coins: readonly SRCoinEntry[],
  ) => Observable<boolean>;
}
