/*
 * Derives from an order's type, state and exchange which buttons and marks its card shows. It is a
 * plain calculation without side effects, so it has to run again whenever the order or its waiting
 * state changes.
 */
import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  getGridInnerOrder,
  OrderInnerStatus,
} from '@kestrelvane/trade_lib';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';
import { botFacts } from '../types/botFacts';
import { isLeveragedGrid } from '../types/leveragedGrids';

/**
 * Which actions a bot's card offers now. A bot that waits for its trigger price can only be
 * stopped.
 */
export const cardActions = (order: ExchangeOrder, isWaiting: boolean) => {
  const { orderType, state, innerStatus, isRunning, exchange } = order;
  const grid = getGridInnerOrder(order);
  const facts = botFacts(orderType);
  // Stopping depends on the state alone, so a waiting bot can be stopped too. canStop and
  // isStopping exclude each other, as they need different states. Margin can be set on a grid
  // without a condition, or once its condition has triggered.
  return {
    canStop: state === ExchangeOrderStatus.submitted,
    isStopping:
      state === ExchangeOrderStatus.canceling && innerStatus === OrderInnerStatus.preCanceling,
    canShare: !isWaiting && orderType !== ExchangeOrderType.cm_fsa,
    canReleaseProfit:
      !isWaiting && isRunning && facts?.releasesProfit === true && exchange === ExchangeID.QUILMOV2,
    canSetMargin:
      isRunning &&
      isLeveragedGrid(orderType) &&
      exchange !== ExchangeID.FTX &&
      (!grid?.condition || grid.conditionTriggered),
    canAdjust:
      isRunning &&
      (orderType === ExchangeOrderType.fsa
        ? innerStatus === OrderInnerStatus.running
        : orderType === ExchangeOrderType.SR && !isWaiting),
    canCreateAgain: isQuilmoProduct() && !isRunning && facts?.isRepeatable === true,
    canShowDetails: !isWaiting,
  };
};
