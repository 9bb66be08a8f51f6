import type { CreateOrderRequest, CreateOrderResult } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Observable } from 'rxjs';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';
import { GridCommonActions } from './GridCommonActions';

interface GridToCreate {
  params: UserParams;
  /** Builds the request from the form, or throws a message about the first input that is wrong. */
  buildRequest: () => CreateOrderRequest;
  appSheet: AppSheetHandle;
  /**
   * Called when the user sets a slippage limit in one of the dialogs, so that the form shows it,
   * too.
   */
  setSlippage?: (limit: string) => void;
  create?: (request: CreateOrderRequest) => Observable<CreateOrderResult>;
}

/**
 * Checks the inputs of a grid form, asks the user to confirm them and creates the bot. Emits once:
 * true for a new bot, otherwise false.
 */
export const createGrid = (
  form: BaseTradingProps,
  {
    params,
    buildRequest,
    appSheet,
    setSlippage,
    create = (request) => createBot(form, request, params.symbol),
  }: GridToCreate,
): Observable<boolean> =>
  GridCommonActions.createOrderAction(
    form.market,
    params,
    form.themeData,
    form.tradeAPI,
    form.$st,
    form.publisherList,
    form.userId,
    form.membership,
    buildRequest,
    appSheet,
    create,
    form.getTotalAssetUSD,
    setSlippage,
  );
