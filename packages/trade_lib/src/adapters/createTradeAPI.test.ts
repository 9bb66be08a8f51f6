import { firstValueFrom, of, throwError } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { addMarketDescInfo } from '../exchanges/capabilityUpdates';
import { ExchangeID } from '../exchanges/ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC } from '../exchanges/marketOrderSupportDesc';
import { BaseExchangeAPIAdapterImpl } from './BaseExchangeAPIAdapterImpl';
import {
  createExchangeApiAdapterWithKey,
  createFakeAPI,
  createTradeAPI,
  createTradeAPIWithKeyId,
  createWebTradeAPI,
  createWebTradeAPIWithApiKeyInfo,
} from './createTradeAPI';
import { registerLocalAdapter } from './localAdapters';

beforeEach(() => installHostServices({ getIsChina: () => false }));

/** The class name of an exchange's adapter, or the error text. */
function adapterOf(market: string, forceLocal?: boolean): string {
  try {
    return createExchangeApiAdapterWithKey(vaultKey(market), forceLocal).constructor.name;
  } catch (failure) {
    return String(failure);
  }
}

it.each([
  ['binance', 'BinanceBotAPIAdapterImpl'],
  ['okex', 'OkexExBotAPIAdapterImpl'],
  ['bitbns', 'BitbnsBotAPIAdapterImpl'],
  ['ftx', 'BotCustomAPIAdapterImpl'],
  ['quilmo.v2', 'BotCustomAPIAdapterImpl'],
  ['quilmo.binance.swap', 'cannot instance bot custom with local logic!'],
  ['shubao', 'cannot instance ShuBao with local logic!'],
  ['bibox', 'not support bibox yet'],
  ['Binance', 'Unsupported market: Binance'],
  ['quilmo', 'Unsupported market: quilmo'],
  ['constructor', 'Unsupported market: constructor'],
])('a key of %s gets %s', (market, adapter) => {
  expect(adapterOf(market)).toBe(adapter);
});

it('finds an adapter for every exchange that has bots', () => {
  const markets = Object.keys(MARKET_ORDER_SUPPORT_DESC).filter(
    (market) => market !== ExchangeID.QUILMO_SWAP,
  );
  expect(
    markets.filter((market) => !/BotAPIAdapterImpl|BotCustom/.test(adapterOf(market))),
  ).toEqual([]);
});

it('trades directly with an exchange only where its adapter is registered', () => {
  expect(adapterOf('binance', true)).toBe('no local adapter for binance');
  expect(adapterOf('bibox', true)).toBe('not support bibox yet');
  expect(adapterOf('bitbns', true)).toBe('BitbnsBotAPIAdapterImpl');
});

it('finds the registered adapter of an exchange that has only a row in the table', () => {
  class NewcomerAdapter extends BaseExchangeAPIAdapterImpl {}
  const row = MARKET_ORDER_SUPPORT_DESC[ExchangeID.FTX];
  if (!row) throw new Error('no row to copy');
  addMarketDescInfo('newcomer', { ...row, support: ['limit'] });
  addMarketDescInfo('newcomer.bots', row);
  for (const market of ['newcomer', 'newcomer.bots']) {
    registerLocalAdapter(market, (apiKey) => new NewcomerAdapter(apiKey));
  }
  expect(adapterOf('newcomer')).toBe('NewcomerAdapter');
  expect(adapterOf('newcomer.bots')).toBe('BotCustomAPIAdapterImpl');
  expect(adapterOf('newcomer.bots', true)).toBe('NewcomerAdapter');
});

it('completes the key of a trade API with what is stored', async () => {
  const stored = { ...vaultKey('kucoin'), key: 'stored', cloudKeyId: 'c2' };
  installHostServices({
    getIsChina: () => true,
    getApiKeyId: (key) => of(`id-of-${key}`),
    getApiKeyInfoWithMarket: (market) => of(market === 'kucoin' ? stored : undefined),
    getAccessToken: () => throwError(() => new Error('signed out')),
  });
  const keyOf = async (api: ReturnType<typeof createTradeAPI>) =>
    (await firstValueFrom(api)).getInnerApiKeyInfo();

  expect(await keyOf(createTradeAPI('binance', 'k', 's', 'x'))).toMatchObject({
    key: 'k',
    cloudKeyId: 'id-of-k',
    isCN: true,
  });
  expect(await keyOf(createTradeAPI('kucoin', '', '', ''))).toMatchObject({
    key: 'stored',
    cloudKeyId: 'c2',
  });
  expect(await keyOf(createTradeAPI('binance', '', '', ''))).toMatchObject({ cloudKeyId: '' });
  expect(await keyOf(createWebTradeAPI('binance', 'c1'))).toMatchObject({
    cloudKeyId: 'c1',
    source: 'web',
  });
  const keyInfo = { exchange: 'okex', key_id: 'c3', swap_key_id: 'c4' };
  expect(await keyOf(createWebTradeAPIWithApiKeyInfo(keyInfo))).toMatchObject({
    market: 'okex',
    cloudKeyId: 'c3',
    swapCloudKeyId: 'c4',
  });
  expect(createTradeAPIWithKeyId('okex', 'c5').getInnerApiKeyInfo()).toMatchObject({
    key: 'c5',
    cloudKeyId: 'c5',
  });
});

it.each(['binance', 'quilmo.binance.swap'])('shows %s to a user without a key', (market) => {
  const api = createFakeAPI(market);
  expect(api.market).toBe(market);
  expect(api.getDefaultSymbols()).toEqual([]);
});
