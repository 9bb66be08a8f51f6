/*
 * Checks the risk figures of futures positions and the liquidation price for a changed margin.
 * `position` builds a BTC position that each case overrides, and `configures` supplies the margin
 * levels, so the pair and the value of a position decide which rates apply.
 */
import type { FuturePosition, LeverageConfigure } from '@kestrelvane/trade_lib';
import { describe, expect, it } from 'vitest';
import { calcLiquidatePriceAfterMargin, futurePositionRiskInfo } from './positionRisk';

/**
 * The BTC levels are out of order on purpose of the sorting in `reachedLevels`: unsorted, the
 * ranges between them would be wrong. The only ETH level starts at 90, which allows positions
 * below every level. XRP has no entry at all.
 */
const configures: LeverageConfigure[] = [
  {
    symbols: ['BTC_USDT'],
    max_leverage: 125,
    max_position_levels: [],
    maintenance_margin_levels: [
      { value: 250_000, ratio: '0.01' },
      { value: 0, ratio: '0.004' },
      { value: 50_000, ratio: '0.005' },
    ],
  },
  {
    symbols: ['ETH_USDT'],
    max_leverage: 50,
    max_position_levels: [],
    maintenance_margin_levels: [{ value: 90, ratio: '0.01' }],
  },
];

const position = (fields: Partial<FuturePosition>): FuturePosition => ({
  base: 'BTC',
  quote: 'USDT',
  symbol: 'BTC/USDT',
  baseDisplay: 'BTC',
  position: '1',
  mark_price: '1000',
  open_price: '1000',
  leverage: '10',
  init_margin: '100',
  unrealized_profit: '0',
  liquidate_price: '7',
  margin_type: 'isolated',
  position_side: 'both',
  ...fields,
});

const risksOf = (positions: FuturePosition[], available = 0) =>
  futurePositionRiskInfo(positions, available, configures, []).map((each) => each.riskPercent);

describe('the risk of a position', () => {
  // A short position of 300 at 1000 is worth 300,000: 50,000 × 0.004 + 200,000 × 0.005 + 50,000 ×
  // 0.01 = 1700, which is 17% of 10,000. The loss of 10,000 leaves no margin, which means 100 with
  // a level and 0 for XRP without one.
  it.each([
    [{ position: '-300' }, 17],
    [{ position: '30' }, 1.2],
    [{ position: '30', unrealized_profit: '5000' }, 0.8],
    [{ position: '30', unrealized_profit: '-10000' }, 100],
    [{ position: '30', base: 'XRP', unrealized_profit: '-10000' }, 0],
  ])('isolated %j', (fields, percent) => {
    expect(risksOf([position({ init_margin: '10000', ...fields })])).toEqual([percent]);
  });

  it('is separate for both sides of a hedge, and the same for all cross positions', () => {
    const cross = { margin_type: 'crossed' } as const;
    const positions = [
      position({ position: '30', init_margin: '1000', position_side: 'long' }),
      position({ position: '-30', init_margin: '2000', position_side: 'short' }),
      position({ ...cross, position: '30' }),
      position({ ...cross, position: '0' }),
      // This position is below the first level, so it needs no maintenance margin.
      position({ ...cross, base: 'ETH', position: '0.01', leverage: '1' }),
    ];
    // Only the BTC position needs maintenance: 30,000 × 0.004 = 120. The margin is the balance of
    // 990 plus the initial margins 30,000 / 10 and 10 / 1, so the shared risk is 3%.
    const shared = (120 / (990 + 3000 + 10)) * 100;
    // Five positions give four results, because the one with the amount 0 is left out.
    expect(risksOf(positions, 990)).toEqual([12, 6, shared, shared]);
    // Both initial margins are 100, so a balance of -200 leaves nothing. One position with a level
    // is enough to put all cross positions at 100.
    const untiered = position({ ...cross, base: 'XRP' });
    expect(risksOf([position(cross), untiered], -200)).toEqual([100, 100]);
    expect(risksOf([untiered], -200)).toEqual([0]);
  });

  it('comes with the ADL rank of the side of the position', () => {
    const adlQuantile = { long: 4, short: 1 };
    const rankOf = (fields: Partial<FuturePosition>) =>
      futurePositionRiskInfo([position(fields)], 0, configures, [
        { base: 'BTC', quote: 'USDT', adlQuantile },
      ])[0]?.adlQuantile;
    expect(rankOf({ position_side: 'long' })).toBe('extraHigh');
    expect(rankOf({ position_side: 'short' })).toBe('low');
    // The ranks have no entry for "both", which falls back to low; "--" is kept for a pair without
    // ranks.
    expect(rankOf({ position_side: 'both' })).toBe('low');
    expect(rankOf({ base: 'ETH' })).toBe('--');
  });
});

// With a margin of 10, the long position gives (10 - 100) / (0.01 - 1) = 90 / 0.99. A margin of
// 200 would need a negative price, hence the empty text. Half a coin is worth 50, below the level
// at 90, so the price "7" of the position itself is returned.
it.each([
  [{ position: '1' }, 10, 90 / 0.99],
  [{ position: '-1' }, 10, 110 / 1.01],
  [{ position: '1' }, 200, ''],
  [{ position: '0' }, 10, ''],
  [{ position: '0.5' }, 10, '7'],
])('liquidates %j with a margin of %i at %s', (fields, margin, price) => {
  const eth = position({ base: 'ETH', mark_price: '100', open_price: '100', ...fields });
  const text = calcLiquidatePriceAfterMargin(eth, margin, configures);
  if (typeof price === 'number') expect(Number(text)).toBeCloseTo(price, 8);
  else expect(text).toBe(price);
});
