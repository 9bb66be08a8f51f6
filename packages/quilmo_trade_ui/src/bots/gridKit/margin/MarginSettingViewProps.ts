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
  /** The user's available balance, which can be added as margin. */
  balance: { baseAvailable: number; quoteAvailable: number };
  /** Transfers margin, and emits the final record of the transfer. */
  transferMargin: (
    orderType: ExchangeOrder['orderType'],
    orderId: string,
    request: TransferRequest,
  ) => Observable<TransferRecord>;
  /** Whether the key of the bot has been deleted from this device. */
  orderKeyNotInLocal: boolean;
}
