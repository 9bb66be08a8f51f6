/*
 * Tests the path of a key from the input to the record for the vault: reading a scanned code,
 * cleaning typed text, finding an empty field and joining a key with its sub-accounts. The first
 * test also compares the list of offered exchanges with the trading library's data.
 */
import { isBotTradeSupported, MARKET_ORDER_SUPPORT_DESC } from '@kestrelvane/trade_lib';
import { expect, it, vi } from 'vitest';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { allExchanges } from '../../markets/exchangeLists';
import { cleanInput, createApiKeyInfo } from './keyFormInfo';
import { findMissingField, joinKeyTexts } from './keyTexts';
import { onQRCodeScanResult } from './scannedKey';

it('offers a new key for every exchange that has bots, by its name', () => {
  const withBots = Object.keys(MARKET_ORDER_SUPPORT_DESC).filter(isBotTradeSupported);
  // `sort` works in place, so the shared list is copied first.
  expect([...allExchanges].sort()).toEqual(withBots.sort());
  // An exchange counts as nameless if `display` returns its id unchanged.
  expect(allExchanges.filter((id) => ExchangeDisplay.display(id) === id)).toEqual([]);
});

/**
 * Runs one scan with fresh mocks and returns the form given to `onSuccess`, or undefined if the
 * scan failed or was ignored.
 */
const scan = (exchange: string, text: string) => {
  const onSuccess = vi.fn();
  const onFailure = vi.fn();
  onQRCodeScanResult(exchange, text, onSuccess, onFailure);
  // A text leads to exactly one of the two callbacks, an empty text to neither.
  expect(onSuccess.mock.calls.length + onFailure.mock.calls.length).toBe(text ? 1 : 0);
  return onSuccess.mock.calls[0]?.[0];
};

// In 'key:a:b secret:c d' the marks are at 0 and 8, so the key is the slice from 4 to 7, 'a:b',
// and the secret begins at 15. With 'secret:s key:k' the secret's mark comes first, which is
// rejected. Bitstamp has no reader, so even valid JSON fails there.
it.each([
  ['binance', '{"apiKey":"k","secretKey":"s","comment":1}', { key: 'k', secret: 's' }],
  ['okex', '{"apiKey":"k","secretKey":"s"}', { key: 'k', secret: 's', extra: '' }],
  ['binance', '{"apiKey":"k"}', { key: 'k', secret: undefined }],
  ['binance', 'null', undefined],
  ['binance', '{"foo":1}', undefined],
  ['binance', 'k s', undefined],
  ['bitfinex', 'key:a:b secret:c d', { key: 'a:b', secret: 'c d' }],
  ['bitfinex', 'secret:s key:k', undefined],
  ['kraken', 'kraken://?key=k&secret=s', { key: 'k', secret: 's' }],
  ['kraken', 'k&secret=s', undefined],
  ['cobinhood', ' any text', { key: ' any text' }],
  ['indodax', 'k#s', { key: 'k', secret: 's' }],
  ['indodax', 'k#s#', undefined],
  ['indodax', '#s', undefined],
  ['bitstamp', '{"apiKey":"k","secretKey":"s"}', undefined],
  ['binance', '', undefined],
])('reads a QR code of %s with the text %j as %j', (exchange, text, info) => {
  expect(scan(exchange, text)).toEqual(info);
});

const KEY = 'import_api.edit_title_key';
const SECRET = 'import_api.edit_title_secret';

it.each([
  ['binance', { key: '', secret: 's' }, KEY],
  ['binance', { key: 'k', secret: undefined }, SECRET],
  ['lbank', { key: 'k', secret: ' \u200b' }, SECRET],
  // A scanned code has no third field, so `extra` is still empty.
  ['okex', { key: 'k', secret: 's', extra: '' }, 'import_api.edit_title_extra_password'],
  ['bitget', { key: 'k', secret: 's', extra: '' }, 'import_api.edit_title_extra_passphrase'],
  ['ftx', { key: 'k', secret: 's', extra: '' }, undefined],
  ['cobinhood', { key: 'k' }, undefined],
])('reports the missing field of a key for %s: %j lacks %s', (exchange, info, missing) => {
  expect(findMissingField(exchange, [info])).toBe(missing);
});

it.each([
  ['binance', 'key', 'mykey'],
  ['lbank', 'secret', 'my key!'],
  ['kucoin', 'extra', 'my key!'],
  ['bitstamp', 'extra', 'mykey'],
] as const)(
  '%s: turns the input "my key!" for the field "%s" into "%s"',
  (exchange, field, text) => {
    expect(cleanInput(exchange, field, 'my key!')).toBe(text);
  },
);

it('joins a key and its sub-accounts into one record, after checking that all are complete', () => {
  const main = { key: 'k', secret: 's', extra: 'id' };
  const subs = [
    { key: 'k1', secret: 's1' },
    { key: 'k2', secret: 's2' },
  ];
  // The last form is an empty sub-account, so its key is reported although the forms before it are
  // complete.
  expect(findMissingField('bitstamp', [main, ...subs, createApiKeyInfo()])).toBe(KEY);
  expect(findMissingField('bitstamp', [main, ...subs])).toBeUndefined();
  expect(joinKeyTexts('bitstamp', [main, ...subs])).toEqual({
    market: 'bitstamp',
    key: 'k|k1|k2',
    secret: 's|s1|s2',
    extra: 'id',
  });
  // Key and secret lose everything at their edges; the third field loses line ends and invisible
  // marks but keeps its blanks.
  const copied = { key: '\u200bk\n', secret: ' s\ufeff', extra: ' a phrase\u200b \r\n' };
  expect(joinKeyTexts('okex', [copied])).toMatchObject({
    key: 'k',
    secret: 's',
    extra: ' a phrase ',
  });
  // `encodeURI` encodes the blank and the accented letter but leaves the slash.
  expect(joinKeyTexts('ftx', [{ ...main, extra: 'my bots/é' }]).extra).toBe('my%20bots/%C3%A9');
});
