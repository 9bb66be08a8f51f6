import type { IncomingHttpHeaders } from 'node:http';
import type { WebSocket } from 'ws';
import type { ExchangeCore, ExchangeRefusal } from './exchangeCore';

export interface ProtocolRequest {
  readonly method: string;
  /** The path of the request on the exchange's host, without the query. */
  readonly path: string;
  /** The query exactly as it was sent, since signatures cover every character of it. */
  readonly search: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
  /** The full address of the request, for protocols whose signatures cover it. */
  readonly url: string;
}

export interface ProtocolResponse {
  readonly status?: number;
  readonly body: unknown;
}

/** Simulates the API of one exchange: its responses, error format and WebSocket streams. */
export interface Protocol {
  answer(request: ProtocolRequest, core: ExchangeCore): unknown;
  refuse(refusal: ExchangeRefusal): ProtocolResponse;
  connect?(socket: WebSocket, path: string, core: ExchangeCore): void;
}

/**
 * Answers the requests of one route. `part` is the part of the path for which the route has a "*",
 * such as a pair or the id of an order.
 */
export type Handler = (request: ProtocolRequest, core: ExchangeCore, part: string) => unknown;

/**
 * Selects the handler of a request by its method and path, such as "GET /orders/*". The first route
 * that matches wins.
 */
export function answerByPath(routes: Readonly<Record<string, Handler>>): Protocol['answer'] {
  const patterns = Object.entries(routes).map(([route, handler]) => {
    const pattern = route.replaceAll('.', '\\.').replace('*', '([^/]+)');
    return [new RegExp(`^${pattern}$`), handler] as const;
  });
  return (request, core) => {
    const route = `${request.method} ${request.path}`;
    for (const [pattern, handler] of patterns) {
      const match = pattern.exec(route);
      if (match) return handler(request, core, match[1] ?? '');
    }
    throw new Error(`this exchange has no ${route}`);
  };
}

/** How many milliseconds a request's time may differ from the exchange's clock. */
export const CLOCK_TOLERANCE = 30_000;
