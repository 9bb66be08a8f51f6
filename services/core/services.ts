import type { QuotationConnections } from '../quotationConnections';
import type { ServicesState } from '../state';
import type { Log } from './log';
import type { Router } from './router';
import type { RsaKey } from './rsa';
import type { Sockets } from './sockets';
import type { UserPushes } from './userPushes';

/** What every service file is handed: where it registers its calls, and what it works on. */
export interface Services {
  readonly router: Router;
  readonly sockets: Sockets;
  /** Read its fields anew in each call: a reset to the seed replaces them. */
  readonly state: ServicesState;
  readonly log: Log;
  /** Opens what clients seal with the public key for uploads. */
  readonly uploadKey: RsaKey;
  /** Opens what clients keep of a new password. */
  readonly accountKey: RsaKey;
  /** Frames for the account sockets of one user: `pushes.send(user.id, 'kv_order', record)`. */
  readonly pushes: UserPushes;
  /** Who listens to the quotation services, and to what. */
  readonly quotations: QuotationConnections;
  /** For all that moves by itself: prices, quotations, bots. */
  everySecond(work: () => void): void;
}
