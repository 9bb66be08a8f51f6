/*
 * Checks how `str` finds a text: first the message of the id, then the id itself with its
 * placeholders filled, and at last the bare id.
 */
import { expect, test } from 'vitest';
import { createMessageFormatter, type MessageValues } from './messageFormatter';

const { str } = createMessageFormatter({
  locale: 'en',
  messages: {
    invest: 'Invest {amount} {coin}',
    quoted: "Can't trade {coin}'s futures",
    elided: "Acheter de l'{coin}",
    stray: 'From { to {price}',
    empty: '',
  },
});

// A key with the value undefined counts as given and leaves a gap, while an absent key makes the
// message incomplete. Inserted values aren't searched again, so the amount "{coin}" stays as it
// is, and "$&" has no special meaning because the replacement comes from a function.
test.each<[id: string, values: MessageValues | undefined, text: string]>([
  ['invest', { amount: '5', coin: 'USDT' }, 'Invest 5 USDT'],
  ['invest', { amount: 0, coin: undefined }, 'Invest 0 '],
  ['quoted', { coin: 'BTC' }, "Can't trade BTC's futures"],
  ['elided', { coin: 'ETH' }, "Acheter de l'ETH"],
  ['stray', { price: 3 }, 'From { to 3'],
  ['invest', { amount: '{coin}', coin: '$&' }, 'Invest {coin} $&'],
  // A message that lacks a value shows its id instead of half a sentence.
  ['invest', undefined, 'invest'],
  ['empty', undefined, 'empty'],
  // Messages from servers are looked up like ids.
  ['Need {coin}', { coin: 'ETH' }, 'Need ETH'],
  ['Server says {"code":5}', {}, 'Server says {"code":5}'],
  ['__proto__', {}, '__proto__'],
  ['', {}, ''],
])('formats %j with %j as %j', (id, values, text) => {
  expect(str(id, values)).toBe(text);
});
