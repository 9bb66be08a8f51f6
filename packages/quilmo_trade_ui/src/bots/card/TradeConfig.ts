import { OrderInnerStatus } from '@kestrelvane/trade_lib';
import { getOrderTypeDesc, getRecoverOrderTipMsg, stateToDisplayText } from '../types/orderTexts';
import { annualizedHandle } from './annualizedReturn';
import { getFormatTimeLasting } from './duration';
import { checkRestoreOrder, restoreOrder } from './recoverOrder';

/** True while the bot opens or closes: it buys, borrows, places or withdraws its orders. */
const checkOrderOpeningOrClosing = (innerStatus?: OrderInnerStatus): boolean =>
  innerStatus !== OrderInnerStatus.running && innerStatus !== OrderInnerStatus.canceled;

/** What lists, cards and detail screens ask about bots. */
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
