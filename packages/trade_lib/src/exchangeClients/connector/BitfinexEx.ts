import { knownClass } from './droppedExchange';
import { type ExchangeKey, keepNames, spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const codes = 'BCC BCU CTX DAT DSH IOS IOT MNA QSH QTM SNG SPK STJ YYW USD'.split(' ');

export class BitfinexEx extends transfer2ConnectorClass(knownClass('bitfinex')) {
  constructor({ key, secret }: ExchangeKey) {
    super({ ...spotOnly, apiKey: key, secret, commonCurrencies: keepNames(...codes) });
  }
}
