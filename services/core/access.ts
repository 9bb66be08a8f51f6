import type { IncomingHttpHeaders } from 'node:http';
import { type ServicesState, signedInUser, type User } from '../state';
import { refusalCode, refuse } from './reply';

/** A request as it stands on the wire; signatures are checked over exactly this text. */
export interface SentRequest {
  readonly method: string;
  /** Path and query, as the client wrote them. */
  readonly target: string;
  readonly headers: IncomingHttpHeaders;
  readonly rawBody: Buffer;
}

/** What each way of authorising a call lets its handler know. */
export interface Grants {
  open: Record<never, never>;
  /** `Authorization` is the account token alone. */
  account: { user: User };
  /** The same, but calls without the header are welcome. */
  accountIfSent: { user: User | undefined };
  /** `Authorization` is "Bearer " and the account token. */
  bearer: { user: User };
}

export type Access = keyof Grants;

type Gates = { [A in Access]: (request: SentRequest, state: ServicesState) => Grants[A] };

function userOf(token: string, state: ServicesState): User {
  if (token === '') refuse(refusalCode.signInExpired, 'the account token is missing');
  if (/^Bearer /i.test(token)) {
    refuse(refusalCode.signInExpired, 'this call takes the bare account token, without "Bearer"');
  }
  return (
    signedInUser(state, token) ??
    refuse(refusalCode.signInExpired, 'the account token is unknown or has expired')
  );
}

function withoutBearer({ headers }: SentRequest): string {
  const token = /^Bearer (.*)$/.exec(headers.authorization ?? '')?.[1];
  return token ?? refuse(refusalCode.signInExpired, 'this call takes "Bearer " and a token');
}

const gates: Gates = {
  open: () => ({}),
  account: ({ headers }, state) => ({ user: userOf(headers.authorization ?? '', state) }),
  accountIfSent: ({ headers: { authorization } }, state) => ({
    user: authorization === undefined ? undefined : userOf(authorization, state),
  }),
  bearer: (request, state) => ({ user: userOf(withoutBearer(request), state) }),
};

export const grant = <A extends Access>(
  access: A,
  request: SentRequest,
  state: ServicesState,
): Grants[A] => gates[access](request, state);
