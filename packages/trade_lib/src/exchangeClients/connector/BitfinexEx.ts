/*
 * Sets up the Bitfinex client from the shared spot settings, the user's key and the coin codes
 * given to `keepNames`; everything else is inherited.
 */
import { exchangeClass } from './droppedExchange';
import { type ExchangeKey, keepNames, spotOnly } from './settings';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const keptNames = 'BCC BCU CTX DAT DSH IOS IOT MNA QSH QTM SNG SPK STJ YYW USD'.split(' ');

export class BitfinexEx extends transfer2ConnectorClass(exchangeClass('bitfinex')) {
  constructor({ key, secret }: ExchangeKey) {
    super({ ...spotOnly, apiKey: key, secret, commonCurrencies: keepNames(...keptNames) });
  }
}
