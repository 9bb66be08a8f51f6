import {
  type ApiKeyInfo,
  type DecimalInput,
  ObservableUtils,
  random32String,
  type WholeAnswer,
} from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';
import { hosts, withKeyTokens } from './keyTokens';

export const FutureTransferDirection = {
  SPOT_TO_FUTURE: 'SPOT_TO_FUTURE',
  FUTURE_TO_SPOT: 'FUTURE_TO_SPOT',
} as const;
export type FutureTransferDirection =
  (typeof FutureTransferDirection)[keyof typeof FutureTransferDirection];

export interface FutureTransferRequest {
  amount: DecimalInput;
  coin: string;
  direction: FutureTransferDirection;
}

/** Moves the money once for each subscription, and never tries again. Gives the answer's code. */
export const transferFuture = (
  key: ApiKeyInfo,
  { amount, coin, direction }: FutureTransferRequest,
): Observable<number | undefined> =>
  withKeyTokens(key, ({ awsToken = '' }) => {
    const { walletApiHost, commonParam } = hosts();
    return ObservableUtils.createPostRequestObservable(
      ObservableUtils.buildUrlWithCommonParams(`${walletApiHost}/transfer/`, commonParam),
      { Authorization: `Bearer ${awsToken}` },
      { amount, client_transfer_id: random32String(), coin, direction },
      ({ code }: WholeAnswer) => code,
    );
  });
