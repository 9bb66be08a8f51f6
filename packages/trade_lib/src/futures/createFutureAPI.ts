import { emptyKey, type KeyInfo } from '../keys/ApiKeyInfo';
import { FutureAPIImp } from './FutureAPIImp';

export function createFutureAPI({ exchange, key_id, swap_key_id }: KeyInfo): FutureAPIImp {
  return new FutureAPIImp({
    ...emptyKey,
    key: key_id,
    market: exchange,
    cloudKeyId: key_id,
    swapCloudKeyId: swap_key_id,
  });
}

/**
 * Creates the futures API for users without a key. It can load the pairs; all other requests fail.
 */
export const createFakeFutureAPI = (market: string): FutureAPIImp =>
  new FutureAPIImp({ ...emptyKey, key: 'fake', secret: 'fake', market });
