import type { CreateOrderRequest, CreateOrderResult } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Observable } from 'rxjs';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';
import { GridCommonActions } from './GridCommonActions';

interface GridToCreate {
  params: UserParams;
  /** Builds the request from the form. Throws the error message of the first check that fails. */
  buildRequest: () => CreateOrderRequest;
  appSheet: AppSheetHandle;
  /** Puts a slippage limit that the user chose during the creation into the form. */
  setSlippage?: (limit: string) => void;
  create?: (request: CreateOrderRequest) => Observable<CreateOrderResult>;
}

/**
 * Checks the parameters of a grid form, asks for confirmation and creates the bot. Emits once: true
 * for a new bot.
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
