import { exchangeClass } from './droppedExchange';
import type { LibraryConfig } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class LBankEx extends transfer2ConnectorClass(exchangeClass('lbank')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
    // The library can't read the response of its default request, and would find no balances.
    this.options.fetchBalance = { method: 'spotPrivatePostSupplementUserInfoAccount' };
  }
}
