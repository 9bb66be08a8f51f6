/*
 * Checks which pending spot pairs and futures coin states stop transfers for one BTC/USDT bot.
 */
import { CoinTransferStatus } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { botOf } from '../__fixtures__/bots';
import { transferBlockReason } from './transferBlockReason';

const { disabled, enabled } = CoinTransferStatus;
const spot = (base: string, quote: string) => ({ base, quote });
const future = (coin: string, futureUsdtStatus: CoinTransferStatus) => ({ coin, futureUsdtStatus });

// The last row blocks nothing: each spot pair shares just one of its two coins with the bot, and
// the disabled futures coin is BTC, while only the quote coin USDT counts.
test.each([
  [[spot('BTC', 'USDT')], [], 'fsa_cancel_error_50 BTC/USDT'],
  [[], [future('USDT', disabled)], 'fsa_transfer_status_disabled_error'],
  [
    [spot('BTC', 'USDC'), spot('ETH', 'USDT')],
    [future('BTC', disabled), future('USDT', enabled)],
    undefined,
  ],
])(
  'with %j and %j, transfers of a BTC/USDT bot are blocked by: %s',
  (spotCoins, futureCoins, reason) => {
    const info = { spotCoins, futureCoins } as never;
    expect(transferBlockReason(botOf('fsa'), info, $st)).toBe(reason);
  },
);
