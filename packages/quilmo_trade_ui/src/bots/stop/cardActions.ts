import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  getGridInnerOrder,
  isQuilmo,
  OrderInnerStatus,
} from '@kestrelvane/trade_lib';
import { isLeveragedGrid } from '../types/leveragedGrids';

const { gridV3, gridPro, gridShort, gridLoan, gridLeverage, fsa, cm_fsa, ig, SR } =
  ExchangeOrderType;

const releasing: readonly ExchangeOrderType[] = [gridV3, gridPro, gridShort];
const repeatable: readonly ExchangeOrderType[] = [
  gridV3,
  ig,
  gridLeverage,
  gridLoan,
  gridShort,
  SR,
];

/** What can be done with a bot now. One that waits for its trigger price can only be stopped. */
export const cardActions = (order: ExchangeOrder, isWaiting: boolean) => {
  const { orderType, state, innerStatus, isRunning, exchange } = order;
  const grid = getGridInnerOrder(order);
  return {
    canStop: state === ExchangeOrderStatus.submitted,
    isStopping:
      state === ExchangeOrderStatus.canceling && innerStatus === OrderInnerStatus.preCanceling,
    canShare: !isWaiting && orderType !== cm_fsa,
    canReleaseProfit:
      !isWaiting && isRunning && releasing.includes(orderType) && exchange === ExchangeID.QUILMOV2,
    canSetMargin:
      isRunning &&
      isLeveragedGrid(orderType) &&
      exchange !== ExchangeID.FTX &&
      (!grid?.condition || grid.conditionTriggered),
    canAdjustArbitrage: isRunning && orderType === fsa && innerStatus === OrderInnerStatus.running,
    canAdjustBasket: isRunning && orderType === SR && !isWaiting,
    canCreateAgain: isQuilmo() && !isRunning && repeatable.includes(orderType),
    canShowDetails: !isWaiting,
  };
};
