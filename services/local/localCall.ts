import type { Reply } from '../core/reply';
import type { Reader } from '../core/shapes';

export interface LocalCall {
  readonly requestHost: string;
  readonly query: URLSearchParams;
  body<T>(reader: Reader<T>): T;
}

/** Handlers by the method and path of their requests, such as "POST /local/time". */
export type LocalCalls = Readonly<Record<string, (call: LocalCall) => Reply>>;
