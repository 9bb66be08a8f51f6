import { knownClass } from './closedExchange';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** Older clients signed with larger numbers, and the exchange takes only growing ones. */
export class PoloniexEx extends transfer2ConnectorClass(knownClass('poloniex')) {
  override nonce(): number {
    return super.nonce() * 1000;
  }
}
