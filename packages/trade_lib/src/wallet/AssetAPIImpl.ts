/*
 * Offers the wallet functions of one key as the methods of an object. Methods pass the object
 * itself as the key holder to functions in `transfers` and `balances`, which build the requests
 * and read the answers. The key is the only state, so calls do not depend on each other or on an
 * order. The one choice made here is which balances `fetchFullBalance` loads, and it depends on
 * the product.
 */
import { type AccountRecord, formatBalanceData } from '../balances/formatBalanceData';
import type { VerifyCodeType } from '../enums/tradeEnums';
import type { WholeAnswer } from '../http/serviceCalls';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { isQuilmoProduct } from '../registry/isQuilmoProduct';
import * as balances from './accountBalances';
import * as transfers from './transfers';
import type { WalletService, WithdrawRequest } from './WalletService';

/** The wallet of one key on the operator's exchange. Each subscription sends the request again. */
export class AssetAPIImpl implements WalletService {
  /**
   * The key has to stay readable from outside, because the functions that receive this object take
   * `apiKey` from it.
   */
  constructor(readonly apiKey: ApiKeyInfo) {}

  /**
   * Arrow functions in fields keep `this` when a caller passes a method on without its object.
   * They are not on the prototype, so a subclass cannot reach them through `super`.
   */
  cancelWithdraw = (id: string) => transfers.cancelWithdraw(this, id);
  fetchDepositWithdrawHistory = (coin: string, type: string, startTime: number) =>
    transfers.fetchDepositWithdrawHistory(this, coin, type, startTime);
  fetchDepositWithdrawHistoryV2 = (code: string, transactionType: string, since: number) =>
    transfers.fetchDepositWithdrawHistoryV2(this, code, transactionType, since);
  fetchVerifyCode = (type: VerifyCodeType) => transfers.fetchVerifyCode(this, type);
  requestAllBrokerCoins = () => transfers.requestAllBrokerCoins(this);
  requestAllBrokerCoinsV2 = () => transfers.requestAllBrokerCoinsV2(this);
  requestCoinAddress = (code: string) => transfers.requestCoinAddress(this, code);
  withdraw = (request: WithdrawRequest) => transfers.withdraw(this, request);
  withdrawV2 = (request: WithdrawRequest) => transfers.withdrawV2(this, request);
  requestMoveRecords = (coin: string) => transfers.requestMoveRecords(this, coin);

  fetchMergeBalance = () => balances.fetchMergeBalance(this);
  /**
   * `fetchFullBalance` calls this without a type; only a direct call can pass one on to the
   * service.
   */
  fetchFullBalanceForPortfolio = (balanceType?: string) =>
    balances.fetchFullBalanceForPortfolio(this, balanceType);
  fetchQuilmoSpotBalance = () => balances.fetchQuilmoSpotBalance(this);
  fetchQuilmoSwapBalance = () => balances.fetchQuilmoSwapBalance(this);
  fetchFullBalanceForTrade = (balanceType?: string) =>
    balances.fetchFullBalanceForTrade(this, balanceType);
  /**
   * Loads the balances that screens show: those of all accounts in the operator's own editions of
   * the app, and only those of the portfolio in this one.
   */
  fetchFullBalance = (balanceType?: string) =>
    isQuilmoProduct()
      ? this.fetchFullBalanceForTrade(balanceType)
      : this.fetchFullBalanceForPortfolio();
  /**
   * Converts an answer that the caller already has, without a request. An answer without data is
   * read as an empty record.
   */
  formatBalanceData = ({ data }: WholeAnswer<AccountRecord>) =>
    formatBalanceData(data ?? {}, balances.coinNamesFor(this));
}
