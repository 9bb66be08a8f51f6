import { exchangeClass } from './droppedExchange';
import type { LibraryConfig, LibraryExchange, SignedRequest } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class BithumbEx extends transfer2ConnectorClass(exchangeClass('bithumb')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }

  /** Removes the referral code that the library's author adds to requests. */
  override sign(...request: Parameters<LibraryExchange['sign']>): SignedRequest {
    const signed = super.sign(...request);
    delete signed.headers?.['OPEN-API-PARTNER'];
    return signed;
  }
}
