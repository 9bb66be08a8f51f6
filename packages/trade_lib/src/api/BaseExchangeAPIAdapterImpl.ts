/*
 * Fills in the operations of `LocalAdapter` with a function that throws, so that a subclass has to
 * replace just those that its exchange supports.
 */
import { BaseTradingApi } from './BaseTradingApi';
import type { LocalAdapter } from './LocalAdapter';
import { notWritten } from './notWritten';

/** Trades straight with an exchange, through the client that each subclass sets. */
export class BaseExchangeAPIAdapterImpl extends BaseTradingApi implements LocalAdapter {
  /**
   * These are instance fields, which hide prototype methods of the same name. A subclass must
   * therefore assign its versions as fields too.
   */
  override getExchangeSymbolsObservable = notWritten;
  override getBalanceObservable = notWritten;
  override fetchFullBalance = notWritten;
  override checkPermissionImpl = notWritten;
  override queryCustomOpenOrdersRestApi = notWritten;
  override queryCustomClosedOrdersRestApi = notWritten;
  override getDepthData = notWritten;
  override getTrades = notWritten;
  override createOrder = notWritten;
  override cancelOrder = notWritten;
  createMarketOrder = notWritten;
  createCustomOrder = notWritten;
  cancelCustomOrder = notWritten;
}
