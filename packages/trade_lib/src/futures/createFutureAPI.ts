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

/** For users without a key: loads the pairs, and all other requests fail. */
export const createFakeFutureAPI = (market: string): FutureAPIImp =>
  new FutureAPIImp({ ...emptyKey, key: 'fake', secret: 'fake', market });
