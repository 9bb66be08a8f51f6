import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { View } from 'react-native';
import type { OrderCardProps } from '../orderList/OrderCardProps';

export interface GridProOperationProps
  extends Pick<
    OrderCardProps,
    'tradeApi' | 'futureApi' | 'fetchOrderBooks' | 'onFSAOrderAction' | 'tradeBalanceObserve'
  > {
  order: ExchangeOrder;
  onCancelClick?: OrderCardProps['onOrderCancel'];
  onShareClick?: (order: ExchangeOrder) => void;
  onDetailClick?: (order: ExchangeOrder) => void;
  /** The pairs of an arbitrage bot. */
  spotSymbol?: ExchangeSymbol;
  swapSymbol?: ExchangeSymbol;
  /** The bot still waits for its trigger price. */
  notTriggeredGrid?: boolean;
}

/** The row of actions at the foot of a bot's card. */
export const GridProOperation = (_props: GridProOperationProps) => <View />;
