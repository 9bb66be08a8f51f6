import type { IncomingHttpHeaders } from 'node:http';
import type { WebSocket } from 'ws';
import type { ExchangeCore, ExchangeRefusal } from './core';

export interface ProtocolRequest {
  readonly method: string;
  /** Below the exchange's own address, without the query. */
  readonly path: string;
  /** As it was sent: signatures cover every character. */
  readonly search: string;
  readonly query: URLSearchParams;
  readonly headers: IncomingHttpHeaders;
  readonly body: string;
  /** The whole address, for protocols that sign it. */
  readonly url: string;
}

export interface ProtocolResponse {
  readonly status?: number;
  readonly body: unknown;
}

/** The protocol of one exchange: its answers, its error format and its streams. */
export interface Protocol {
  answer(request: ProtocolRequest, core: ExchangeCore): unknown;
  refuse(refusal: ExchangeRefusal): ProtocolResponse;
  connect?(socket: WebSocket, path: string, core: ExchangeCore): void;
}

type Call = (request: ProtocolRequest, core: ExchangeCore) => unknown;

/** Finds a request's call by "GET /path"; a "*" stands for one part of the path. */
export function answerByPath(routes: Readonly<Record<string, Call>>): Call {
  const patterns = Object.entries(routes).map(([route, call]) => {
    const pattern = route.replace(/[.]/g, '\\.').replace(/\*/g, '[^/]+');
    return [new RegExp(`^${pattern}$`), call] as const;
  });
  return (request, core) => {
    const route = `${request.method} ${request.path}`;
    const found = patterns.find(([pattern]) => pattern.test(route));
    if (!found) throw new Error(`this exchange has no ${route}`);
    return found[1](request, core);
  };
}

/** A request may be this late, or early, in milliseconds. */
export const CLOCK_TOLERANCE = 30_000;
