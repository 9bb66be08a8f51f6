import { BalanceFetcher, type FetchError, type FetchKeyInfo } from './Fetcher';

/** Keeps the user's key, and checks it before it is used. */
export abstract class BaseFetcher extends BalanceFetcher {
  constructor(readonly keyInfo?: FetchKeyInfo) {
    super();
  }

  /** Some exchanges sign nothing, and so need no secret. */
  protected needsSecret(): boolean {
    return true;
  }

  private keyError(): string | undefined {
    if (!this.keyInfo) return 'API Key uninitialized';
    if (!this.keyInfo.apiKey) return 'Invalid API Key';
    return this.keyInfo.apiSecret || !this.needsSecret() ? undefined : 'Invalid API Secret';
  }

  ensureApiKey(): void {
    const statusMessage = this.keyError();
    if (!statusMessage) return;
    const failure: FetchError = { exchange: this.exchangeName(), statusMessage };
    throw failure;
  }
}

/** The code and the words of an exchange's refusal. */
export class StatusError {
  constructor(
    public code: string,
    public msg: string,
  ) {}
}
