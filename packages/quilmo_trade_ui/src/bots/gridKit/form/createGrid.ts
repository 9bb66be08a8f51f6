import type { CreateOrderRequest, CreateOrderResult } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import type { Observable } from 'rxjs';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';
import { GridCommonActions } from './GridCommonActions';

interface GridToCreate {
  params: UserParams;
  /** Throws the text of the first check that fails. */
  buildRequest: () => CreateOrderRequest;
  appSheet: AppSheetHandle;
  /** Shows a limit that was chosen on the way in the form. */
  setSlippage?: (limit: string) => void;
  create?: (request: CreateOrderRequest) => Observable<CreateOrderResult>;
}

/** Checks, asks and sends what a grid form holds. Emits once whether there is a new bot. */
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
