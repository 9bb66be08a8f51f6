import { Interval } from '../src/device/chartTypes';
import { ShareType } from '../src/device/shareKinds';
import { AppRouterName, TradeRouterName } from '../src/navigation/routeNames';

const pair = { exchange: 'quilmo.v2', base: 'BTC', quote: 'USDT' };
const keyInfo = {
  exchange: 'kucoin',
  key_id: 'key-100001-kucoin',
  alias: '',
  exchangeIndex: 1,
  isExpired: false,
};
const nothing = () => {};
const codeEntry = {
  verifyTypes: ['email_code'],
  codeIds: {},
  tokenData: undefined,
  action: 'login',
  verify: nothing,
  verify_failed: undefined,
  account: 'demo@kestrelvane.example',
  cancel: nothing,
};

/**
 * What a tap hands over to each page, so that `npm test` can open them all on both phones; null
 * where it hands over nothing. A list opens the page once with each of its records. A page that is
 * built anew gets its parameters here in the same commit: the check refuses one that reads
 * parameters of which this table knows nothing.
 */
export const openedWith: Record<AppRouterName, object | readonly object[] | null> = {
  [AppRouterName.Main]: null,

  [AppRouterName.SignIn]: null,
  [AppRouterName.SignUp]: null,
  [AppRouterName.ResetPassword]: { accountCode: 'email' },
  [AppRouterName.SetPassword]: { commitPassword: nothing, cancel: nothing },
  [AppRouterName.CodeInput]: codeEntry,
  [AppRouterName.MyProfile]: null,
  [AppRouterName.GoogleAuth]: null,
  [AppRouterName.GoogleAuthBind]: null,
  [AppRouterName.GoogleAuthUnBind]: null,
  [AppRouterName.GoogleAuthReset]: { type: 'email', account: 'demo@kestrelvane.example' },
  [AppRouterName.EmailAuthUnBind]: codeEntry,

  [AppRouterName.Settings]: null,
  [AppRouterName.Security]: null,
  [AppRouterName.NotificationSetting]: null,
  [AppRouterName.ExchangeRate]: null,
  [AppRouterName.BotCreateBtnSetting]: null,
  [AppRouterName.DefaultAreaSetting]: { interval: Interval.day },
  [AppRouterName.RuntimeState]: null,
  [AppRouterName.About]: null,
  [AppRouterName.Contact]: null,

  [AppRouterName.ApiKeyManager]: null,
  [AppRouterName.ChooseExchange]: { from: TradeRouterName.Bot },
  [AppRouterName.ImportKeyChooseEx]: { fromPage: AppRouterName.Main },
  [AppRouterName.ImportKey]: { exchange: 'binance', fromPage: AppRouterName.ApiKeyManager },
  [AppRouterName.ImportKeyFromRank]: null,
  [AppRouterName.UpdateKey]: { keyInfo, fromPage: AppRouterName.ApiKeyManager },
  [AppRouterName.QRScanner]: [{ onResult: nothing }, { nativeCallId: '1' }],

  [AppRouterName.SymbolPick]: [false, true].map((isFuture) => ({
    exchange: pair.exchange,
    isFuture,
    initialPage: 'USDT',
    onResult: nothing,
  })),
  [AppRouterName.SymbolSearch]: { exchange: pair.exchange, isFuture: false, onResult: nothing },
  [AppRouterName.Search]: null,
  [AppRouterName.CoinMarket]: { ...pair, fullName: 'Bitcoin' },
  [AppRouterName.CoinBigOrder]: pair,
  [AppRouterName.AddAlert]: null,
  [AppRouterName.MyAlert]: null,
  [AppRouterName.AlertExchange]: null,

  [AppRouterName.GridProDetail]: null,
  [AppRouterName.TwapOrderDetail]: null,
  [AppRouterName.DcaOrderDetail]: null,
  [AppRouterName.MarginSetting]: null,
  [AppRouterName.GridLoanInterest]: null,
  [AppRouterName.OrderStuckReport]: null,
  [AppRouterName.HistoryOrder]: { position: 0 },
  [AppRouterName.Share]: { type: ShareType.screen_shot, uri: 'file:///screen.png' },
  [AppRouterName.Web]: { url: 'https://www.kestrelvane.example/' },
  [AppRouterName.Video]: { source: { uri: 'https://www.kestrelvane.example/clip.mp4' } },
};
