import type { QuotationConnections } from '../quotationConnections';
import type { ServicesState } from '../state';
import type { Log } from './log';
import type { Router } from './router';
import type { RsaKey } from './rsa';
import type { Sockets } from './sockets';
import type { UserPushes } from './userPushes';

/** What each service gets: the registries for its calls and sockets, and the shared state. */
export interface Services {
  readonly router: Router;
  readonly sockets: Sockets;
  /** Read its fields again in each call: a reset to the seed replaces them. */
  readonly state: ServicesState;
  readonly log: Log;
  /** Decrypts the exchange keys that users import, and the one-time keys for trading tokens. */
  readonly uploadKey: RsaKey;
  /** Decrypts the verifiers of new passwords. */
  readonly accountKey: RsaKey;
  /** Frames for the account sockets of one user: `pushes.send(user.id, 'kv_order', record)`. */
  readonly pushes: UserPushes;
  /** The connections to the quotation services, with their subscriptions. */
  readonly quotations: QuotationConnections;
  /** Repeats `work` for all that changes by itself: prices, quotations, bots. */
  everySecond(work: () => void): void;
}
