import type { QuotationConnections } from '../quotations/quotationConnections';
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
  /** The shared state. Read its fields again in each call, since a reset replaces them. */
  readonly state: ServicesState;
  readonly log: Log;
  /** Decrypts the exchange keys that users import, and the one-time keys for trading tokens. */
  readonly uploadKey: RsaKey;
  /** Decrypts what clients send instead of a new password: its verifier. */
  readonly accountKey: RsaKey;
  /**
   * Sends frames to the account sockets of one user: `pushes.send(user.id, 'kv_order', record)`.
   */
  readonly pushes: UserPushes;
  /** The open connections to the quotation streams. Tests read what was sent to them. */
  readonly quotations: QuotationConnections;
  /** Calls `work` every second. For all that changes by itself: prices, quotations, bots. */
  everySecond(work: () => void): void;
}
