/**
 * The response of a handler. Create it with `answer`, which adds the usual envelope, or with
 * `plain` or `file`.
 */
export interface Reply {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly body: string | Buffer;
  /**
   * True to drop the connection before the body has arrived. Tests simulate a lost response with
   * it.
   */
  readonly dropsConnection?: boolean;
}

const json = (document: unknown, status = 200): Reply => ({
  status,
  headers: { 'Content-Type': 'application/json; charset=utf-8' },
  body: JSON.stringify(document),
});

/**
 * A successful response in the services' usual envelope, `{ code: 0, data }`. `more` are fields
 * beside `data`, which a few responses have.
 */
export const answer = (data?: unknown, more: Record<string, unknown> = {}): Reply =>
  json({ code: 0, ...more, data });

/** A JSON document without envelope, such as a configuration file. */
export const plain = (document: unknown): Reply => json(document);

export const file = (
  contentType: string,
  body: string | Buffer,
  headers: Record<string, string> = {},
): Reply => ({ status: 200, headers: { 'Content-Type': contentType, ...headers }, body });

export const escapeHtml = (text: string): string =>
  text.replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown,
    readonly status = 200,
  ) {
    super(message);
  }

  reply(): Reply {
    return json({ code: this.code, message: this.message, data: this.data }, this.status);
  }
}

/**
 * Ends the call with an error response: an envelope with this code, which isn't 0. The server also
 * logs the message.
 */
export function refuse(code: number, message: string, data?: unknown): never {
  throw new Refusal(code, message, data, code === refusalCode.unknownPath ? 404 : 200);
}

/** Error codes that all services use. Codes of a single service are in its own file. */
export const refusalCode = {
  malformed: -400,
  /** The app has a fault that tests must report: see `requestChecks`. */
  appFault: -499,
  unknownPath: -404,
  signInExpired: -16202,
  tradingTokenRefused: -40101,
  tradingTokenExpired: -40102,
  wrongSignature: -40103,
  wrongTime: -40104,
} as const;
