import { isBotTradeSupported } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { BaseBotApiAdapter } from './BaseBotApiAdapter';
import { BaseExchangeAPIAdapterImpl } from './BaseExchangeAPIAdapterImpl';
import type { BaseTradingApi } from './BaseTradingApi';

class FakeBotAPIAdapterImpl extends BaseBotApiAdapter {}

/** Without an exchange client: whatever would need one fails. */
class FakeCustomAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {}

/** For a user without a key, who sees what an exchange shows to everybody. */
export function getFakeAdapter(apiKey: ApiKeyInfo): BaseTradingApi {
  return isBotTradeSupported(apiKey.market)
    ? new FakeBotAPIAdapterImpl(apiKey)
    : new FakeCustomAPIAdapterImpl(apiKey);
}
