import { BalanceFetcher, type FetchError, type FetchKeyInfo } from './Fetcher';

/**
 * Base of fetchers that read an account with the user's key. They check the key before they send a
 * request.
 */
export abstract class BaseFetcher extends BalanceFetcher {
  constructor(readonly keyInfo?: FetchKeyInfo) {
    super();
  }

  /** Whether requests need the key's secret; false for exchanges whose requests aren't signed. */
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

export class StatusError {
  constructor(
    public code: string,
    public msg: string,
  ) {}
}
