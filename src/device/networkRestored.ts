import { NEVER, type Observable } from 'rxjs';

/** Phones end the connections of a lost network themselves, and sockets tell of that. */
export const networkRestored: Observable<unknown> = NEVER;
