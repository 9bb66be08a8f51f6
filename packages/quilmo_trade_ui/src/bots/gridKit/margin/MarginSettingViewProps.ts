import type {
  ExchangeOrder,
  ExchangeSymbol,
  Ticker,
  TransferRecord,
  TransferRequest,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';

export interface MarginSettingViewProps {
  theme: ThemeData;
  $st: Str;
  exchangeOrder: ExchangeOrder;
  symbol: Partial<Pick<ExchangeSymbol, 'precision'>>;
  ticker: Pick<Ticker, 'latest'>;
  /** The user's available balances, from which margin can be added. */
  balance: { baseAvailable: number; quoteAvailable: number };
  /** Moves margin into the bot or out of it. Emits the result when the transfer has ended. */
  transferMargin: (
    orderType: ExchangeOrder['orderType'],
    orderId: string,
    request: TransferRequest,
  ) => Observable<TransferRecord>;
  /** Whether the API key with which the bot was created has been deleted from this device. */
  orderKeyNotInLocal: boolean;
}
