import { knownClass } from './closedExchange';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** Older clients signed with larger numbers, and the exchange takes only growing ones. */
export class IndodaxEx extends transfer2ConnectorClass(knownClass('indodax')) {
  override nonce(): number {
    return super.nonce() * 1_000_000;
  }
}
