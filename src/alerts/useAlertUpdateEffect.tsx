import { isRefusal, requestWithRetry } from '@kestrelvane/trade_lib';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import {
  catchError,
  concatMap,
  defaultIfEmpty,
  EMPTY,
  filter,
  forkJoin,
  ignoreElements,
  map,
  type Observable,
  of,
  tap,
} from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { isSamePair } from '../markets/favouriteSymbols';
import { useAppSheet } from '../navigation/AppSheet';
import { BottomSheetView } from '../navigation/BottomSheetView';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';
import { type AlertRequest, AlertService } from './alertService';

/** Storage key that is "false" once no alerts of the former push service are left to move. */
const STORAGE_KEY = 'need_check_alert_update';
/**
 * Storage key that is "true" once a guest has been asked to sign in to keep the alerts of the
 * former push service.
 */
const SIGN_IN_ASKED_KEY = 'alert_update_sign_in_asked';

/**
 * Creates an alert of the former push service at the current one. Emits whether the current service
 * has answered.
 */
const moveAlert = (alert: AlertRequest): Observable<boolean> =>
  requestWithRetry(() => AlertService.setAlert(alert), {
    name: 'moveAlert',
    maxRetryCount: 2,
    // After a lost answer, the alert may exist: the next start of the app looks for it first.
    retryIf: isRefusal,
  }).pipe(
    map(() => true),
    // Catches the error, because one rejected alert must not stop the others from being moved.
    catchError((failure: unknown) => of(isRefusal(failure))),
  );

const isSameAlert = (one: AlertRequest, other: AlertRequest): boolean =>
  isSamePair(one, other) &&
  Number(one.price) === Number(other.price) &&
  one.direction === other.direction;

/**
 * Creates the alerts at the current push service, except those that an interrupted attempt has
 * already created. Emits a value if the service has answered for each of them. Otherwise completes
 * without a value, and the app tries again at its next start.
 */
const moveAlerts = (alerts: readonly AlertRequest[]): Observable<unknown> =>
  AlertService.getAlerts().pipe(
    concatMap((created) => {
      const missing = alerts.filter((alert) => !created.some((other) => isSameAlert(alert, other)));
      return forkJoin(missing.map(moveAlert)).pipe(defaultIfEmpty([]));
    }),
    filter((answered) => answered.every(Boolean)),
  );

/**
 * Moves the alerts of the former push service to the user's account, once for each installation. A
 * guest is shown once that the alerts need an account; they are moved after the sign-in.
 */
export function useAlertUpdateEffect(): void {
  const str = useStr();
  const locale = useLocale();
  const sheet = useAppSheet();
  const { isInitialized, userId } = useAccountInfo();

  const askToSignIn = useEffectEvent(() => {
    LocalStorage.set(SIGN_IN_ASKED_KEY, 'true');
    sheet.present(
      <BottomSheetView
        title={str('alert_update_tip_title')}
        content={str('alert_update_tip_content')}
        cancelButtonText={str('button_cancel')}
        okButtonText={str('sign_in_button')}
        onOk={() => navigationRef.isReady() && navigationRef.navigate(AppRouterName.SignIn)}
      />,
    );
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new language starts the check again
  useEffect(() => {
    if (!isInitialized) return;
    const check = LocalStorage.get(STORAGE_KEY)
      .pipe(
        concatMap((stored) => (stored === 'false' ? EMPTY : AlertService.getOldAlerts())),
        concatMap((alerts) => {
          if (alerts.length === 0) return of(undefined);
          if (userId) return moveAlerts(alerts);
          return LocalStorage.get(SIGN_IN_ASKED_KEY).pipe(
            tap((asked) => {
              if (!asked) askToSignIn();
            }),
            ignoreElements(),
          );
        }),
      )
      .subscribe({
        next: () => LocalStorage.set(STORAGE_KEY, 'false'),
        error: (failure) => console.error('alerts of the former push service', failure),
      });
    return () => check.unsubscribe();
  }, [isInitialized, userId, locale]);
}
