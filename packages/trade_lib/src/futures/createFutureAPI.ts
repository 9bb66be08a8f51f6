import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { FutureAPIImp } from './FutureAPIImp';

interface FutureKey {
  /** Exchange id. */
  exchange: string;
  /** The key's id in the vault. */
  key_id: string;
  swap_key_id: string;
}

const emptyKey: Omit<ApiKeyInfo, 'market'> = {
  key: '',
  secret: '',
  extra: '',
  cloudKeyId: '',
  swapCloudKeyId: '',
};

export function createFutureAPI({ exchange, key_id, swap_key_id }: FutureKey): FutureAPIImp {
  return new FutureAPIImp({
    ...emptyKey,
    key: key_id,
    market: exchange,
    cloudKeyId: key_id,
    swapCloudKeyId: swap_key_id,
  });
}

/** For users without a key: it knows the pairs, and everything else fails. */
export const createFakeFutureAPI = (market: string): FutureAPIImp =>
  new FutureAPIImp({ ...emptyKey, key: 'fake', secret: 'fake', market });
