import { OrderInnerStatus } from '@kestrelvane/trade_lib';
import { getOrderTypeDesc, getRecoverOrderTipMsg, stateToDisplayText } from '../types/orderTexts';
import { annualizedHandle } from './annualizedReturn';
import { getFormatTimeLasting } from './duration';
import { checkRestoreOrder, restoreOrder } from './recoverOrder';

/**
 * Whether the bot is opening or closing: it buys or borrows coins, or places or cancels its orders.
 */
const checkOrderOpeningOrClosing = (innerStatus?: OrderInnerStatus): boolean =>
  innerStatus !== OrderInnerStatus.running && innerStatus !== OrderInnerStatus.canceled;

/** Functions about the state and the type of a bot, for lists, cards and details pages. */
const TradeConfig = {
  checkOrderOpeningOrClosing,
  getRecoverOrderTipMsg,
  getOrderTypeDesc,
  annualizedHandle,
  getFormatTimeLasting,
  stateToDisplayText,
  checkRestoreOrder,
  restoreOrder,
} as const;

export default TradeConfig;
