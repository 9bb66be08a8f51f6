import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import { catchError, concatMap, defaultIfEmpty, EMPTY, forkJoin, type Observable, of } from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { useAppSheet } from '../navigation/AppSheet';
import { BottomSheetView } from '../navigation/BottomSheetView';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';
import { type AlertRequest, AlertService } from './alertService';

/** "false" once nothing is left to move. */
const STORAGE_KEY = 'need_check_alert_update';

const moveAlert = (alert: AlertRequest) =>
  requestWithRetry(() => AlertService.setAlert(alert), {
    name: 'moveAlert',
    maxRetryCount: 2,
  }).pipe(
    // One that is refused must not hold back the others.
    catchError(() => of(undefined)),
  );

const moveAlerts = (alerts: readonly AlertRequest[]): Observable<unknown> =>
  forkJoin(alerts.map(moveAlert)).pipe(defaultIfEmpty(undefined));

/**
 * Moves the alerts of the former push service to the user's account, once for each installation.
 * When nobody is signed in, it only says that a sign-in keeps them working.
 */
export function useAlertUpdateEffect(): void {
  const str = useStr();
  const locale = useLocale();
  const sheet = useAppSheet();
  const { isInitialized, userId } = useAccountInfo();

  const askToSignIn = useEffectEvent(() =>
    sheet.present(
      <BottomSheetView
        title={str('alert_update_tip_title')}
        content={str('alert_update_tip_content')}
        cancelButtonText={str('button_cancel')}
        okButtonText={str('sign_in_button')}
        onOk={() => navigationRef.isReady() && navigationRef.navigate(AppRouterName.SignIn)}
      />,
    ),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new language starts the check again
  useEffect(() => {
    if (!isInitialized) return;
    const check = LocalStorage.get(STORAGE_KEY)
      .pipe(
        concatMap((stored) => (stored === 'false' ? EMPTY : AlertService.getOldAlerts())),
        concatMap((alerts) => {
          if (userId) return moveAlerts(alerts);
          if (alerts.length > 0) askToSignIn();
          return of(undefined);
        }),
      )
      .subscribe({
        next: () => LocalStorage.set(STORAGE_KEY, 'false'),
        error: (failure) => console.error('alerts of the former push service', failure),
      });
    return () => check.unsubscribe();
  }, [isInitialized, userId, locale]);
}
