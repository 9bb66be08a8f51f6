import { exchangeClass } from './droppedExchange';
import type { LibraryConfig } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class LBankEx extends transfer2ConnectorClass(exchangeClass('lbank')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
    // Replace the library's default request for balances: it can't read the response, and would
    // find no balances.
    this.options.fetchBalance = { method: 'spotPrivatePostSupplementUserInfoAccount' };
  }
}
