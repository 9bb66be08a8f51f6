import { ExchangeOrderStatus } from '../enums/tradeEnums';
import { FutureOrderStatus } from './futureEnums';

/** `partlyFilled` makes a cancelled order a filled one; bots never pass it. */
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

/** The reading of services that know no pending orders. */
export function convertState2(status: string, partlyFilled: boolean): ExchangeOrderStatus {
  return status === 'pending' ? ExchangeOrderStatus.canceled : convertState(status, partlyFilled);
}

/** An order that is being stopped still counts as running. */
export function handleState(state: ExchangeOrderStatus): boolean {
  return state === ExchangeOrderStatus.submitted || state === ExchangeOrderStatus.canceling;
}

export function handleFutureState(status: FutureOrderStatus): boolean {
  return status === FutureOrderStatus.open || status === FutureOrderStatus.canceling;
}
