import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { concatMap, type Observable, of, tap } from 'rxjs';
import { SecondEnterAlert } from '../../../kit/dialogs/SecondEnterAlert';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';

const { HAD_OPEN_GRID_FUTURE_ORDER } = LocalStorageKeys;

/**
 * Shows the risks of a futures grid for the user's account, until the user has confirmed them once.
 * Emits whether they are confirmed.
 */
export const acknowledgeRisks = (theme: ThemeData, $st: Str): Observable<boolean> =>
  LocalStorageTool.get(HAD_OPEN_GRID_FUTURE_ORDER, 'false').pipe(
    concatMap((savedAnswer) =>
      savedAnswer === 'false'
        ? SecondEnterAlert({
            theme,
            title: $st('title_notice'),
            content: $st('trade_notice_of_first_open_future_grid'),
            secondEnterText: $st('trade_had_known_the_danger'),
            leftText: $st('button_cancel'),
            rightText: $st('button_confirm'),
          }).pipe(
            tap((isConfirmed) => {
              if (isConfirmed) LocalStorageTool.set(HAD_OPEN_GRID_FUTURE_ORDER, 'true');
            }),
          )
        : of(true),
    ),
  );
