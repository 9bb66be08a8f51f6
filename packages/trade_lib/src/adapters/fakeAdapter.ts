import { isBotTradeSupported } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { BaseBotApiAdapter } from './BaseBotApiAdapter';
import { BaseExchangeAPIAdapterImpl } from './BaseExchangeAPIAdapterImpl';
import type { BaseTradingApi } from './BaseTradingApi';

class FakeBotAPIAdapterImpl extends BaseBotApiAdapter {}

/** An adapter without an exchange client: every operation that needs a client fails. */
class FakeCustomAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {}

/** An adapter for users without a key, who see only the public data of an exchange. */
export function getFakeAdapter(apiKey: ApiKeyInfo): BaseTradingApi {
  return isBotTradeSupported(apiKey.market)
    ? new FakeBotAPIAdapterImpl(apiKey)
    : new FakeCustomAPIAdapterImpl(apiKey);
}
