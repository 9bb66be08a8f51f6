import type { IncomingHttpHeaders } from 'node:http';
import type { WebSocket } from 'ws';
import type { ExchangeCore, ExchangeRefusal } from './core';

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

type Handler = (request: ProtocolRequest, core: ExchangeCore) => unknown;

/**
 * Selects the handler of a request by its method and path, such as "GET /path". A "*" in a route
 * matches one part of the path.
 */
export function answerByPath(routes: Readonly<Record<string, Handler>>): Handler {
  const patterns = Object.entries(routes).map(([route, handler]) => {
    const pattern = route.replace(/[.]/g, '\\.').replace(/\*/g, '[^/]+');
    return [new RegExp(`^${pattern}$`), handler] as const;
  });
  return (request, core) => {
    const route = `${request.method} ${request.path}`;
    const [, handler] = patterns.find(([pattern]) => pattern.test(route)) ?? [];
    if (!handler) throw new Error(`this exchange has no ${route}`);
    return handler(request, core);
  };
}

/** How many milliseconds a request's time may differ from the exchange's clock. */
export const CLOCK_TOLERANCE = 30_000;
