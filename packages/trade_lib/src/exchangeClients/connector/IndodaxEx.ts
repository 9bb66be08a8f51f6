import { knownClass } from './closedExchange';
import type { LibraryConfig } from './library';
import { spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

export class IndodaxEx extends transfer2ConnectorClass(knownClass('indodax')) {
  constructor(config: LibraryConfig = {}) {
    super({ ...spotOnly, ...config });
  }
}
