import type { IncomingHttpHeaders } from 'node:http';
import { refusalCode, refuse } from './reply';

/** A request exactly as the client sent it, since signatures cover its text. */
export interface SentRequest {
  readonly method: string;
  /** Path and query, as the client wrote them. */
  readonly target: string;
  readonly headers: IncomingHttpHeaders;
  readonly rawBody: Buffer;
}

export function readJson({ headers, rawBody }: SentRequest): unknown {
  if (!headers['content-type']?.startsWith('application/json')) {
    refuse(refusalCode.malformed, 'the body must come as application/json');
  }
  try {
    return JSON.parse(rawBody.toString());
  } catch {
    refuse(refusalCode.malformed, 'the body is no JSON');
  }
}
