/*
 * Derives the maintenance margin rate from the leverage, the size of the position and a factor for
 * its coin.
 */
import { SafeDecimal } from '@kestrelvane/trade_lib';
import { SingleFutureMarginCalculator } from './SingleFutureMarginCalculator';

const LEVERAGE_TIERS = [1, 3, 5, 10, 20, 50, 100, 101];

/** How fast the margin rate grows with the square root of the position, by coin. */
const IMF_factor: ReadonlyMap<string, number> = new Map([
  ['BTC', 0.002],
  ['ETH', 0.0004],
  ['USDT', 0.00001],
  ['EOS', 0.002],
  ['XRP', 0.00002],
  ['BNB', 0.0005],
  ['TRX', 0.00001],
  ['LEO', 0.0002],
  ['BCH', 0.0008],
  ['ALGO', 0.00015],
  ['LTC', 0.0004],
  ['BSV', 0.001],
  ['ALT', 0.0008],
  ['MID', 0.001],
  ['SHIT', 0.002],
  ['HT', 0.0003],
  ['OKB', 0.0003],
  ['EXCH', 0.003],
  ['ETC', 0.0002],
  ['TOMO', 0.0002],
  ['ATOM', 0.0005],
  ['XTZ', 0.0004],
  ['TRYB', 0.000002],
  ['MATIC', 0.00004],
  ['DOGE', 0.00002],
  ['BTMX', 0.0001],
  ['ADA', 0.00004],
  ['PAXG', 0.002],
  ['XAUT', 0.002],
  ['LINK', 0.0004],
  ['DRGN', 0.001],
  ['BRZ', 0.000002],
  ['THETA', 0.0002],
  ['KNC', 0.001],
  ['PRIV', 0.002],
  ['DEFI', 0.004],
  ['CUSDT', 0.00001],
  ['COMP', 0.005],
  ['BAL', 0.0025],
  ['MKR', 0.02],
  ['VET', 0.0001],
  ['SXP', 0.0005],
  ['DMG', 0.0008],
  ['DOT', 0.01],
  ['RUNE', 0.001],
  ['AMPL', 0.0005],
  ['MTA', 0.001],
  ['SOL', 0.001],
]);

export class FTXFutureMarginCalculator extends SingleFutureMarginCalculator {
  override readonly isFullPosition = true;

  getMaintenanceMarginRate(
    position: SafeDecimal,
    _avgPrice: SafeDecimal,
    leverage: number,
  ): SafeDecimal {
    // Removes the ending of a swap's name: "BTC.SWAP" becomes "BTC".
    const [coin = ''] = this.symbol.base.split('.');
    // Rounds the leverage up to a tier, so 7 counts as 10 and 21 as 50. The list must stay
    // ascending, since the first match wins. Above 101 nothing matches, and tier 1 gives an
    // initial rate of at least 1.
    const tier = LEVERAGE_TIERS.find((limit) => limit >= leverage) ?? 1;
    // The stricter rate wins: 10,000 BTC at tier 50 need 100 × 0.002 = 0.2 rather than 1 ÷ 50.
    // Without a factor for the coin, only the tier counts.
    const initial = SafeDecimal.max(
      SafeDecimal.div(1, tier),
      SafeDecimal.sqrt(position).mul(IMF_factor.get(coin) ?? 0),
    );
    // The lower bound depends on the tier: 0.1 × 0.6 = 0.06 stays above 0.03, and 0.02 × 0.6 =
    // 0.012 above 0.006.
    return SafeDecimal.max(tier <= 20 ? 0.03 : 0.006, initial.mul(0.6));
  }
}
