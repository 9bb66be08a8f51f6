import {
  checkedBy,
  getAsUser,
  isRecordWith,
  isText,
  ObservableUtils,
  postAsUser,
} from '@kestrelvane/trade_lib';
import { NativeModules } from 'react-native';
import { catchError, concatMap, defer, map, type Observable, of } from 'rxjs';
import { buildSettings } from '../device/buildSettings';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';

/**
 * Whether the target price lies below the pair's price when the alert is created (`down`), or at or
 * above it (`up`).
 */
export enum AlertDirection {
  down = 0,
  up = 1,
}

export const AlertStatus = { pending: 'pending', sent: 'sent', repeat: 'repeat' } as const;
export type AlertStatus = (typeof AlertStatus)[keyof typeof AlertStatus];

/** An alert to create: the push service notifies the user when the pair reaches the price. */
export interface AlertRequest {
  exchange: string;
  base: string;
  quote: string;
  /** The target price in the quote currency. */
  price: string | number;
  direction: AlertDirection;
}

export interface PriceAlert extends AlertRequest {
  id: string | number;
  status: AlertStatus;
  /** When the alert was created, in seconds since 1970. */
  create_time?: number;
}

/** An alert as the former push service lists it. */
interface LegacyAlert {
  market: string;
  base: string;
  quote: string;
  price: string | number;
  /** Direction of the alert: 2 means that the price must rise to the target. */
  alarmway?: number;
}

const pairFields = { base: isText, quote: isText };
const isPriceAlert = isRecordWith<PriceAlert>({ ...pairFields, exchange: isText });
const isLegacyAlert = isRecordWith<LegacyAlert>({ ...pairFields, market: isText });

/** Reads a service's list, which is null when it is empty. Fails for any other answer. */
const readList =
  <T>(isValid: (entry: unknown) => entry is T) =>
  (answers: Observable<unknown>): Observable<T[]> =>
    answers.pipe(
      map((answer) => answer ?? []),
      checkedBy(Array.isArray),
      map((entries) => entries.filter(isValid)),
    );

/** The token by which the former push service knows this device: on iOS, it is the system's own. */
async function fetchLegacyToken(): Promise<string | null> {
  const { PushService } = NativeModules;
  if (!Constants.isIos) return PushService.getToken();
  // Without a registration, the system has no token yet, and the alerts would seem to be none.
  await PushService.registerDeviceForRemoteMessages().catch(() => {});
  return PushService.getAPNSToken();
}

const addressOf = (operation: string) => `${getHostConfig().pushHost}/price_alarm/${operation}/`;

/** Requests to the push service, which watches the prices and sends the notifications. */
export const AlertService = {
  setAlert: ({ exchange, base, quote, price, direction }: AlertRequest): Observable<unknown> =>
    postAsUser(addressOf('set_alarm'), { exchange, base, quote, price, direction }),

  /**
   * The user's alerts on all pairs, or only on the given exchange and pair. Fails when the answer
   * is neither a list nor null.
   */
  getAlerts: (
    status: AlertStatus = AlertStatus.pending,
    exchange?: string,
    base?: string,
    quote?: string,
  ): Observable<PriceAlert[]> =>
    getAsUser<unknown>(
      addressOf(status === AlertStatus.pending ? 'list_pending_alarm' : 'list_sent_alarm'),
      { exchange, base, quote },
    ).pipe(readList(isPriceAlert)),

  deleteAlert: (id: PriceAlert['id']): Observable<unknown> =>
    postAsUser(addressOf('delete_alarm'), { id }, { mayBeSentTwice: true }),

  /** The alerts that the former push service still holds for this device. */
  getOldAlerts: (): Observable<AlertRequest[]> =>
    defer(fetchLegacyToken).pipe(
      catchError((failure: unknown) => {
        console.error('push token', failure);
        return of('');
      }),
      concatMap((register_token) =>
        register_token
          ? ObservableUtils.get<unknown>(
              `${buildSettings.legacyPush}/push/query_price_alarm_push`,
              { register_token },
            ).pipe(readList(isLegacyAlert))
          : of([]),
      ),
      map((alerts) =>
        alerts.map(({ market: exchange, base, quote, price, alarmway }) => ({
          exchange,
          base,
          quote,
          price,
          direction: alarmway === 2 ? AlertDirection.up : AlertDirection.down,
        })),
      ),
    ),
} as const;
