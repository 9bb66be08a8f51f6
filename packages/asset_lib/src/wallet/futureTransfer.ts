import {
  type ApiKeyInfo,
  type DecimalInput,
  hosts,
  postAnswer,
  random32String,
  withWalletTokens,
} from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';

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

/**
 * Transfers coins between the spot and the futures account, once for each subscription and without
 * retries. Emits the code of the response.
 */
export const transferFuture = (
  apiKey: ApiKeyInfo,
  { amount, coin, direction }: FutureTransferRequest,
): Observable<number | undefined> =>
  withWalletTokens({ apiKey }, ({ awsToken = '' }) =>
    postAnswer(
      `${hosts().walletApiHost}/transfer/`,
      { amount, client_transfer_id: random32String(), coin, direction },
      { Authorization: `Bearer ${awsToken}` },
    ),
  ).pipe(map(({ code }) => code));
