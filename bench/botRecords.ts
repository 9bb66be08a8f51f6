import { convertOrderList, TradeUtils } from '@kestrelvane/trade_lib';
import { botRecordFixtures } from '@kestrelvane/trade_lib/src/orders/__fixtures__/botRecords';
import { medianTime, type ReadBenchmark } from './benchmark';

const FRAME_MS = 16;
const coins = [
  { base: 'BTC', latest: 27000 },
  { base: 'ETH', latest: 1800 },
];

/** Measures the work for a long bot list, which must be ready within one frame of the screen. */
export default {
  name: '1,000 bot records converted and valued at a new price',
  unit: 'ms',
  async read() {
    const records = botRecordFixtures(1000);
    const ours = medianTime(() => {
      for (const order of convertOrderList(records)) {
        TradeUtils.calcGridOrderProfit(order, 27000, 27010, coins);
      }
    });
    return { ours, reference: FRAME_MS };
  },
} satisfies ReadBenchmark;
