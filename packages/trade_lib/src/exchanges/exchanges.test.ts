/*
 * Checks the exchange ids, then the capability queries against the real table, and last the two
 * functions that change that table. Most cases pass a query as a value, together with exchanges
 * that must match and others that must not. The table is one object shared by the whole module, so
 * the last group puts back what its tests change.
 */
import { afterEach, describe, expect, it } from 'vitest';
import * as queries from './capabilityQueries';
import { addMarketDescInfo, mergeCloudMarketDescInfo } from './capabilityUpdates';
import { ExchangeID } from './ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC } from './marketOrderSupportDesc';

const { BINANCE, BITBNS, BITFINEX, BITGET, BYBIT, KUCOIN, MXC } = ExchangeID;
const { QUILMO, QUILMOV2, QUILMO_SWAP } = ExchangeID;
/**
 * Holds the ids in the order of the table, read before a test adds a row.
 */
const rows = Object.keys(MARKET_ORDER_SUPPORT_DESC);

describe('exchange ids', () => {
  it('never gives two exchanges the same id', () => {
    const ids = Object.values(ExchangeID);
    expect(new Set(ids).size).toBe(ids.length);
  });

  it.each([
    [QUILMO_SWAP, 'Quilmo'],
    ['mxc', 'MEXC'],
    ['kraken', 'kraken'],
    ['BINANCE', 'BINANCE'],
    ['constructor', 'constructor'],
    ['', ''],
  ])('%s is shown as %s', (id, name) => {
    expect(ExchangeID.standardName(id)).toBe(name);
  });
});

describe('capabilities', () => {
  it.each([
    ['run bots', queries.isBotTradeSupported, [BINANCE, BITGET], [QUILMO_SWAP]],
    ['trade spot', queries.checkMarketSupportSpotTrade, [BINANCE, QUILMO_SWAP], [BITGET, BYBIT]],
    [
      'offer the futures grid',
      queries.checkMarketSupportFutureTrade,
      [BINANCE, BITGET],
      [KUCOIN, QUILMO_SWAP],
    ],
    ['mark their swaps', queries.checkMarketSupportSwap, [BINANCE, MXC], [BITGET, KUCOIN]],
    ['have known fees', queries.checkFeeRateAutoCalc, [QUILMOV2, QUILMO_SWAP], [BINANCE]],
  ])('knows which exchanges %s', (_, query, markets, others) => {
    // Filtering both groups together catches a missing match as well as a wrong one: with BINANCE,
    // BITGET and QUILMO_SWAP, exactly the first two must remain for bots.
    expect([...markets, ...others].filter((id) => query(id))).toEqual(markets);
  });

  it('uses the V2 API, which lists either spot or futures pairs, for no exchange with both', () => {
    const { checkMarketSupportFutureTrade, checkMarketSupportSpotTrade } = queries;
    const hasBoth = (id: string) =>
      checkMarketSupportFutureTrade(id) && checkMarketSupportSpotTrade(id);
    expect(rows.filter((id) => hasBoth(id) && queries.checkMarketSupportV2Api(id))).toEqual([]);
  });

  it("recognises the operator's spot exchange in every spelling, and no unknown ids", () => {
    for (const id of [QUILMO, 'QUILMO.V2']) {
      expect([queries.isQuilmo(id), queries.isTradeSupported(id)]).toEqual([true, true]);
    }
    expect([QUILMO_SWAP, '', undefined].some(queries.isQuilmo)).toBe(false);
    // The older id has no row of its own, so queries that read the row answer false, while
    // `isTradeSupported` accepts the id before it looks at the table.
    expect(queries.checkMarketSupportV2Api(QUILMO)).toBe(false);
    expect(queries.isTradeSupported('constructor')).toBe(false);
  });

  it('lists exchanges in the order of the table, and adds the operator at the end if missing', () => {
    const { getSupportedMarketList } = queries;
    const withGridPro = getSupportedMarketList('grid_pro');
    expect(withGridPro).toEqual(rows.filter((id) => withGridPro.includes(id)));
    expect(withGridPro).toEqual(expect.arrayContaining([BITFINEX, QUILMOV2]));
    const withFutures = rows.filter(queries.checkMarketSupportFutureTrade);
    // The operator's row doesn't contain the futures grid, so its id comes from the step that
    // appends it when missing.
    expect(getSupportedMarketList('future_grid')).toEqual([...withFutures, QUILMOV2]);
  });

  it('lists an exchange once for each type of order that it supports', () => {
    const markets = queries.getSupportedMarketListWithOrderTypes(['limit', 'market']);
    const timesOf = (id: string) => markets.filter((market) => market === id).length;
    // BINANCE takes limit and market orders, BITBNS limit orders alone, and BITGET neither, which
    // gives 2, 1 and 0.
    expect([BINANCE, BITBNS, BITGET].map(timesOf)).toEqual([2, 1, 0]);
  });

  it.each([
    ['with signals of the AI', queries.getSupportAIShocksMarketList, [BINANCE, KUCOIN], [BITGET]],
    // Futures grids and V3 grids alone aren't enough for this list.
    ['with bots', queries.getBotSupportMarketList, [BINANCE, BITFINEX], [BITGET, KUCOIN]],
  ])('lists the exchanges %s', (_, query, markets, others) => {
    const listed = query();
    expect([...markets, ...others].filter((id) => listed.includes(id))).toEqual(markets);
  });

  it.each([
    [' KuCoin ', 'kucoin'],
    [' Kraken', ' Kraken'],
  ])('finds the id of %j', (name, id) => {
    expect(queries.getMarkeNameIfSupport(name)).toBe(id);
  });
});

describe('server configuration', () => {
  // A shallow copy is enough because an update replaces whole fields and doesn't change the
  // objects inside them. Assigning it back wouldn't remove a field that a test had added to the
  // row.
  const before = { ...MARKET_ORDER_SUPPORT_DESC[BINANCE] };
  afterEach(() => {
    Object.assign(MARKET_ORDER_SUPPORT_DESC[BINANCE] ?? {}, before);
    delete MARKET_ORDER_SUPPORT_DESC.newcomer;
  });

  it('replaces only the allowed fields, and adds no rows', () => {
    // The empty `futureTag` isn't undefined, so it replaces ".SWAP" and the exchange no longer
    // counts as one with swaps. `isV2` isn't among the replaceable fields and stays false.
    mergeCloudMarketDescInfo({ [BINANCE]: { futureTag: '', isV2: true }, newcomer: {} });
    expect(queries.checkMarketSupportSwap(BINANCE)).toBe(false);
    expect(queries.checkMarketSupportV2Api(BINANCE)).toBe(false);
    expect(MARKET_ORDER_SUPPORT_DESC.newcomer).toBeUndefined();
  });

  it('adds an exchange at the end, and replaces no existing one', () => {
    const row = MARKET_ORDER_SUPPORT_DESC[BITGET];
    if (!row) throw new Error('no row to copy');
    addMarketDescInfo('NewComer', row);
    addMarketDescInfo('BINANCE', row);
    expect(queries.getSupportExchangeList().at(-1)).toBe('newcomer');
    // BITGET's row has no limit orders, so true here proves that BINANCE kept its own row.
    expect(queries.checkMarketSupportOrderType(BINANCE, 'limit')).toBe(true);
  });
});
