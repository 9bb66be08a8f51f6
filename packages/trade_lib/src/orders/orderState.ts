import { FutureOrderStatus } from '../enums/futureEnums';
import { ExchangeOrderStatus } from '../enums/tradeEnums';

/**
 * Converts the state that a service sends for an order. A cancelled order counts as filled if it
 * was partly filled.
 */
export function convertState(status: string, partlyFilled: boolean): ExchangeOrderStatus {
  switch (status) {
    case 'open':
    case 'prepare':
    case 'pending':
      return ExchangeOrderStatus.submitted;
    case 'closed':
    case 'partial_filled':
      return ExchangeOrderStatus.filled;
    case 'pre-cancel':
    case 'canceling':
      return ExchangeOrderStatus.canceling;
    case 'canceled':
      return partlyFilled ? ExchangeOrderStatus.filled : ExchangeOrderStatus.canceled;
    default:
      return ExchangeOrderStatus.canceled;
  }
}

/**
 * Converts the state that the service sends for a bot. Bots, unlike orders, are never partly
 * filled.
 */
export function convertBotState(status: string): ExchangeOrderStatus {
  return convertState(status, false);
}

/**
 * Like `convertState`, but for services that have no pending orders: "pending" counts as cancelled
 * there.
 */
export function convertState2(status: string, partlyFilled: boolean): ExchangeOrderStatus {
  return status === 'pending' ? ExchangeOrderStatus.canceled : convertState(status, partlyFilled);
}

/** Whether an order is running. An order that is being stopped still is. */
export function handleState(state: ExchangeOrderStatus): boolean {
  return state === ExchangeOrderStatus.submitted || state === ExchangeOrderStatus.canceling;
}

export function handleFutureState(status: FutureOrderStatus): boolean {
  return status === FutureOrderStatus.open || status === FutureOrderStatus.canceling;
}
