import type { ServicesState } from '../state';
import type { Log } from './log';
import type { Router } from './router';
import type { Sockets } from './sockets';

/** What every service file is handed: where it registers its calls, and what it works on. */
export interface Services {
  readonly calls: Router;
  readonly sockets: Sockets;
  readonly state: ServicesState;
  readonly log: Log;
}
