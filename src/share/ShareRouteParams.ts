import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import type { ShareType } from '../device/shareKinds';

export interface ShareRouteParams {
  type: ShareType;
  /** The bot whose result is shared. */
  data: ExchangeOrder;
  /** Of a screenshot. */
  uri: string;
  /** The coin whose profit is shared; empty for all that the user holds. */
  base: string;
  /** In per cent. */
  profitPercent: number;
}
