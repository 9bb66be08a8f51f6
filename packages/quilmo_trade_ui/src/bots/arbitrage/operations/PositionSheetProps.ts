/*
 * Describes what a sheet needs to change a bot's position: the order, both trading interfaces and
 * the market data.
 */
import type {
  ExchangeOrder,
  ExchangeSymbol,
  FSARiskPlanStatus,
  FutureAPIImp,
  Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { OrderCardHost } from '../../card/OrderCardProps';

export interface PositionSheetProps extends Pick<OrderCardHost, 'fetchOrderBooks'> {
  navigation: NavigationProp<ParamListBase>;
  onClose: () => void;
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  futureApi: FutureAPIImp;
  spotSymbol?: ExchangeSymbol;
  swapSymbol?: ExchangeSymbol;
  /**
   * Either ticker may be missing; the reducing sheet then cannot work out its minimum percentage.
   */
  spotTicker?: Ticker;
  swapTicker?: Ticker;
  fsaRiskStatus?: FSARiskPlanStatus;
}
