import { convertOrderList, TradeUtils } from '@kestrelvane/trade_lib';
import { botRecordFixtures } from '@kestrelvane/trade_lib/src/orders/__fixtures__/botRecords';

const answer = JSON.stringify(botRecordFixtures(1000));
const records: ReturnType<typeof botRecordFixtures> = JSON.parse(answer);
const coins = [
  { base: 'BTC', latest: 27000 },
  { base: 'ETH', latest: 1800 },
];

/** A long bot list must fit into one frame, and cost no more than reading it off the wire. */
export default {
  name: '1,000 bot records converted and valued at a new price',
  ours() {
    for (const order of convertOrderList(records)) {
      TradeUtils.calcGridOrderProfit(order, 27000, 27010, coins);
    }
  },
  reference() {
    JSON.parse(answer);
  },
};
