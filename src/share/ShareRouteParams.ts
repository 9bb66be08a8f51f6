import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import type { ShareType } from '../device/shareKinds';

/** The parameters of the share page. Each `type` needs only some of them. */
export interface ShareRouteParams {
  type?: ShareType;
  /** The bot whose result is shared. */
  data?: ExchangeOrder;
  /** The image file of a screenshot. */
  uri?: string;
  /** The coin whose profit is shared; empty for the profit of all coins together. */
  base?: string;
  /** The profit in percent: 5 means +5 %. */
  profitPercent?: number;
}
