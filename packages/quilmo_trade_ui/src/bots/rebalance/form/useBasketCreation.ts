import { ExchangeOrderType, type SmartRebalanceParam } from '@kestrelvane/trade_lib';
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { useRef } from 'react';
import { Keyboard } from 'react-native';
import { defer, EMPTY, finalize, type Observable, switchMap, throwError } from 'rxjs';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBotWithNote } from '../../create/createBot';
import { type ConfirmationRow, SecondCheckSheetShow } from './SecondCheckSheet';

/**
 * Asks the user to confirm a basket and creates the bot, one at a time. Emits once when the bot is
 * created. Completes without a value if the user doesn't confirm.
 */
export const useBasketCreation = (form: BaseTradingProps) => {
  const { $st } = form;
  const appSheet = useAppSheet();
  const isBusy = useRef(false);
  return (
    smartRebalance: SmartRebalanceParam,
    coins: readonly SRCoinEntry[],
    rows: readonly ConfirmationRow[],
  ): Observable<boolean> =>
    defer(() => {
      if (isBusy.current) return throwError(() => 'is creating');
      isBusy.current = true;
      Keyboard.dismiss();
      return SecondCheckSheetShow($st('creating_confirmation'), coins, rows, appSheet, $st).pipe(
        switchMap((isConfirmed) =>
          isConfirmed
            ? createBotWithNote(
                { ...form, orderType: ExchangeOrderType.SR },
                { smartRebalance },
                { baseDisplay: '', quote: smartRebalance.quote },
              )
            : EMPTY,
        ),
        finalize(() => {
          isBusy.current = false;
        }),
      );
    });
};
