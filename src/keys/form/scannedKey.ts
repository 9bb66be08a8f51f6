/*
 * Turns the text of a scanned QR code into a key form. `onQRCodeScanResult` picks the reader of
 * the exchange from `readers`, shows the outcome in a toast and calls one of its two callbacks. An
 * exchange without a reader can't be scanned.
 */
import { toast } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID, isRecord } from '@kestrelvane/trade_lib';
import { parseJson, textOrUndefined } from '../../device/storedValue';
import i18n from '../../messages/I18nWrapper';
import { createApiKeyInfo, type KeyFormInfo } from './keyFormInfo';

type Reader = (text: string) => KeyFormInfo | undefined;

const readJson: Reader = (text) => {
  const parsed = parseJson(text);
  if (!isRecord(parsed)) return undefined;
  return { key: textOrUndefined(parsed.apiKey), secret: textOrUndefined(parsed.secretKey) };
};

/**
 * Creates a function that reads texts such as "key=abc&secret=def". One separator character
 * precedes `secretMark`.
 */
const readMarked =
  (keyMark: string, secretMark: string): Reader =>
  (text) => {
    const keyStart = text.indexOf(keyMark);
    const secretStart = text.indexOf(secretMark);
    if (keyStart < 0 || secretStart < keyStart + keyMark.length) return undefined;
    return {
      key: text.slice(keyStart + keyMark.length, secretStart - 1),
      secret: text.slice(secretStart + secretMark.length),
    };
  };

const readPair: Reader = (text) => {
  // 'k#s#' gives a third, empty part and is therefore rejected, as is a text without '#'.
  const [key, secret, ...others] = text.split('#');
  return secret === undefined || others.length > 0 ? undefined : { key, secret };
};

const readers = new Map<string, Reader>([
  [ExchangeID.BINANCE, readJson],
  [ExchangeID.COINPARK, readJson],
  [ExchangeID.OKEX, readJson],
  [ExchangeID.BITFINEX, readMarked('key:', 'secret:')],
  [ExchangeID.KRAKEN, readMarked('key=', 'secret=')],
  [ExchangeID.COBINHOOD, (text) => ({ key: text })],
  [ExchangeID.INDODAX, readPair],
]);

export const QRCodeSupported = (exchange: string): boolean => readers.has(exchange);

/** Reads a key from a scanned text, and shows a toast that says whether the text was valid. */
export function onQRCodeScanResult(
  exchange: string,
  text: string | undefined,
  onSuccess: (info: KeyFormInfo) => void,
  onFailure: () => void,
): void {
  if (!text) return;
  const found = readers.get(exchange)?.(text);
  // A key is enough here; a missing secret is left for `findMissingField` to report.
  const hasKey = !!found?.key;
  toast(i18n.strings(hasKey ? 'import_api.scan_qr_success' : 'import_api.scan_qr_invalid'));
  // The empty form comes first, so that fields which the code lacks, such as `extra` for OKEX,
  // still exist in the result.
  if (hasKey) onSuccess({ ...createApiKeyInfo(exchange), ...found });
  else onFailure();
}
