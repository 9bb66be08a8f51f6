import { expect, test } from 'vitest';
import { createMessageFormatter, type MessageValues } from './messageFormatter';

const { str } = createMessageFormatter({
  locale: 'en',
  messages: {
    invest: 'Invest {amount} {coin}',
    quoted: "Can't trade {coin}'s futures",
    compared: 'Price <b {price}',
    stray: 'Broken {',
    empty: '',
  },
});

test.each<[id: string, values: MessageValues | undefined, text: string]>([
  ['invest', { amount: '5', coin: 'USDT' }, 'Invest 5 USDT'],
  ['invest', { amount: 0, coin: undefined }, 'Invest 0 '],
  ['quoted', { coin: 'BTC' }, "Can't trade BTC's futures"],
  ['compared', { price: 3 }, 'Price <b 3'],
  // A row that can't be filled shows its id rather than half a sentence.
  ['invest', undefined, 'invest'],
  ['stray', undefined, 'stray'],
  ['empty', undefined, 'empty'],
  // Texts of servers are looked up like ids.
  ['Need {coin}', { coin: 'ETH' }, 'Need ETH'],
  ['Server says {', {}, 'Server says {'],
  ['__proto__', {}, '__proto__'],
  ['', {}, ''],
])('%j with %j reads %j', (id, values, text) => {
  expect(str(id, values)).toBe(text);
});
