/*
 * Maps a coin record from the service to the BrokerCoinInfo that the app uses. readCoin copies the
 * fields under the app's names and takes the display name and chain from nameOf. Both functions
 * are pure, so the result depends only on the record and CurrencyChainMap.
 */
import { CurrencyChainMap } from './CurrencyChainMap';
import type { AmountLimits, BrokerCoinInfo } from './WalletService';

export interface CoinRecord {
  currency: string;
  fee: number | string;
  limits?: {
    deposit?: AmountLimits;
    withdraw?: AmountLimits;
    precision?: { deposit: number; withdraw: number };
    kyc?: AmountLimits;
  };
  info?: { protocol?: string; withdrawPrecision?: number; tradeConfirmation?: number };
  supportDeposit: boolean;
  supportWithdraw: boolean;
  no_reserve?: boolean;
  maintain?: boolean;
}

function nameOf(currency: string): Pick<BrokerCoinInfo, 'coinName' | 'extra'> {
  // The own-property test keeps inherited names such as 'constructor' from counting as coins.
  const onChain = Object.hasOwn(CurrencyChainMap, currency)
    ? CurrencyChainMap[currency]
    : undefined;
  if (onChain) return { coinName: onChain.coinName, extra: onChain.chain };
  // A currency without a chain entry gets no `extra` key at all, not one set to undefined: 'SOL'
  // gives just { coinName: 'SOL' }.
  return { coinName: currency === 'ANTV2' ? 'ANT' : currency };
}

export const readCoin = (coin: CoinRecord): BrokerCoinInfo => ({
  ...nameOf(coin.currency),
  currency: coin.currency,
  fee: coin.fee,
  limits: coin.limits && {
    deposit: coin.limits.deposit,
    withdraw: coin.limits.withdraw,
    precision: coin.limits.precision,
    kycWithdraw: coin.limits.kyc,
  },
  protocol: coin.info?.protocol,
  withdrawPrecision: coin.info?.withdrawPrecision,
  supportDeposit: coin.supportDeposit,
  supportWithdraw: coin.supportWithdraw,
  noReserve: coin.no_reserve ?? false,
  maintain: coin.maintain ?? false,
  tradeConfirmation: coin.info?.tradeConfirmation,
});
