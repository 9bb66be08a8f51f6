import { notWritten } from '../api/notWritten';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { WalletService } from './WalletService';

export class AssetAPIImpl implements WalletService {
  constructor(readonly apiKey: ApiKeyInfo) {}

  requestCoinAddress = notWritten;
  fetchDepositWithdrawHistory = notWritten;
  fetchDepositWithdrawHistoryV2 = notWritten;
  withdraw = notWritten;
  withdrawV2 = notWritten;
  cancelWithdraw = notWritten;
  requestAllBrokerCoins = notWritten;
  requestAllBrokerCoinsV2 = notWritten;
  fetchVerifyCode = notWritten;
  requestMoveRecords = notWritten;
  fetchMergeBalance = notWritten;
  fetchFullBalance = notWritten;
}
