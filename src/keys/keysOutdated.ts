import { Subject } from 'rxjs';

/**
 * Emits when the list of keys may differ from the vault's: after a failed import, since the vault has
 * the key if only an answer was lost, or after a deletion without an answer.
 */
export const keysOutdated = new Subject<void>();
