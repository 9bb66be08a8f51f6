import { FailedRequest } from '../../http/Requests';
import { Console } from '../Console';
import { parseOrUndefined } from '../parseOrUndefined';
import type { OrderData, ProviderError, TradePair } from './TradeDataProvider';

/** Throws a `ProviderError` for a response that isn't JSON. */
export function parseAnswer<Answer>(text: string): Answer {
  const answer = parseOrUndefined(text);
  if (answer !== undefined) return answer as Answer;
  const failure: ProviderError = { status: 'other', code: -1, message: 'parse json error' };
  throw failure;
}

/** The text of an exchange's response, even if the request failed. */
export const textOf = (answer: unknown): string =>
  answer instanceof FailedRequest ? answer.responseText : String(answer);

const orZero = (value: number | undefined) => value || 0;

/** Sums up the fees of orders on an exchange that charges a fixed fraction of the traded value. */
export const feesAtRate = (orders: readonly OrderData[], rate: number): number =>
  orders.reduce(
    (sum, { filled_amount, price }) => sum + orZero(filled_amount) * orZero(price) * rate,
    0,
  );

/**
 * Sums up the fees that the exchange reports for orders, in the quote coin. The reported fee of a
 * purchase is in the base coin.
 */
export const reportedFees = (orders: readonly OrderData[]): number =>
  orders.reduce((sum, { fee, operation, price }) => {
    if (fee === undefined) return sum;
    return sum + (operation === 'sell' ? fee : fee * orZero(price));
  }, 0);

export const lowerPair = ({ base, quote }: TradePair, separator = '') =>
  (base + separator + quote).toLowerCase();

export const formHeader = [
  { key: 'Content-Type', value: 'application/x-www-form-urlencoded' },
] as const;
export const jsonHeader = [
  { key: 'Content-Type', value: 'application/json;charset=UTF-8' },
] as const;

/** Throws for an unknown side: a misspelt side must not sell. */
export function checkOperation(operation: string): void {
  if (operation !== 'buy' && operation !== 'sell') throw `Unsupported operation(${operation})`;
}
export function checkType(type: string): void {
  if (type !== 'limit' && type !== 'market') throw `Unsupported type(${type})`;
}

export const logAnswer = (member: string, text: string) =>
  Console.log(`${member} -> RESPONSE: ${text}`);
export const logFailure = (member: string) => Console.log(`[ ERROR ] ===> ${member}`);
