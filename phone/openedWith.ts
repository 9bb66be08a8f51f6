import { openBotDetails } from '@kestrelvane/quilmo_trade_ui/src/bots/list/openBotDetails';
import { type ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Interval } from '../src/device/chartTypes';
import { ShareType } from '../src/device/shareKinds';
import { AppRouterName, TradeRouterName } from '../src/navigation/routeNames';
import { gotoOrderShareProImp } from '../src/trade/orderPageHooks';

const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
const keyInfo = {
  exchange: 'kucoin',
  key_id: 'key-100002-kucoin',
  alias: '',
  exchangeIndex: 1,
  isExpired: false,
};
const withMargin: readonly ExchangeOrderType[] = [
  ExchangeOrderType.gridLoan,
  ExchangeOrderType.gridLeverage,
  ExchangeOrderType.gridLeverageShort,
  ExchangeOrderType.gridFuture,
];
const nothing = () => {};
const ranked = {
  account: 'harbour_owl',
  order: {
    ...pair,
    id: 'ranked-1',
    apr: 1.2,
    high: '120000',
    low: '80000',
    number: 40,
    grid_type: 'arithmetic',
  },
};
const codeEntry = {
  verifyTypes: ['email_code'],
  codeIds: {},
  tokenData: undefined,
  action: 'login',
  verify: nothing,
  verify_failed: undefined,
  account: 'more@kestrelvane.example',
  cancel: nothing,
};

/**
 * The parameters that the app passes to a page when a user taps a bot's card or its share button.
 */
function tapCards(bots: readonly ExchangeOrder[]) {
  const paramsByRoute = new Map<string, object[]>();
  const navigation = {
    navigate: (route: string, params: object) =>
      paramsByRoute.set(route, [...(paramsByRoute.get(route) ?? []), params]),
  } as unknown as NavigationProp<ParamListBase>;
  for (const bot of bots) {
    openBotDetails(navigation, bot);
    gotoOrderShareProImp(bot, navigation);
  }
  return (route: AppRouterName) => paramsByRoute.get(route) ?? [];
}

type Openings = Record<AppRouterName, object | readonly object[] | null>;

/**
 * The parameters that a tap passes to each page, so that `npm test` can open all pages on both
 * platforms; null for pages without parameters. For a list, the page is opened once with each
 * entry. When you add a page, add its parameters here in the same commit: the check fails if a page
 * reads a parameter that isn't in this table. If one is an object or a function, add the page to
 * `excludedRoutes` (`src/start/openFromPush`), too. `bots` contains one bot of each type that the
 * user has, and is empty while nobody is signed in.
 */
export function openedWith(bots: readonly ExchangeOrder[]): Openings {
  const tapped = tapCards(bots);
  return {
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
    [AppRouterName.GoogleAuthReset]: { type: 'email', account: 'more@kestrelvane.example' },
    [AppRouterName.EmailAuthUnBind]: { ...codeEntry, answers: undefined, saveAnswers: nothing },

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
    [AppRouterName.ImportKeyFromRank]: [
      { exchange: 'binance' },
      { exchange: 'binance', whaleLatest: ranked },
    ],
    [AppRouterName.UpdateKey]: { keyInfo, fromPage: AppRouterName.ApiKeyManager },
    [AppRouterName.QRScanner]: [{ onResult: nothing }, { nativeCallId: '1' }],

    [AppRouterName.SymbolPick]: [false, true].map((isFuture) => ({
      exchange: pair.exchange,
      isFuture,
      initialPage: 'USDT',
      onResult: nothing,
    })),
    [AppRouterName.SymbolSearch]: { exchange: pair.exchange, isFuture: false, onResult: nothing },
    [AppRouterName.Search]: [{}, { selectedExchange: pair.exchange, setSymbol: nothing }],
    [AppRouterName.CoinMarket]: { ...pair, fullName: 'Bitcoin' },
    [AppRouterName.CoinBigOrder]: pair,
    [AppRouterName.AddAlert]: { symbol: pair },
    [AppRouterName.MyAlert]: null,
    [AppRouterName.AlertExchange]: { setExchange: nothing },

    [AppRouterName.GridProDetail]: tapped(AppRouterName.GridProDetail),
    [AppRouterName.TwapOrderDetail]: tapped(AppRouterName.TwapOrderDetail),
    [AppRouterName.DcaOrderDetail]: tapped(AppRouterName.DcaOrderDetail),
    [AppRouterName.MarginSetting]: bots
      .filter(({ orderType }) => withMargin.includes(orderType))
      .map((bot) => ({ orderId: bot.id, orderInfo: bot })),
    [AppRouterName.GridLoanInterest]: bots
      .filter(({ orderType }) => orderType === ExchangeOrderType.gridLoan)
      .map(({ id }) => ({ orderId: id })),
    [AppRouterName.OrderStuckReport]: { orderId: 'bot', onGoBack: nothing },
    [AppRouterName.HistoryOrder]: [{ position: 0 }, { position: 1 }],
    [AppRouterName.Share]: [
      { type: ShareType.screen_shot, uri: 'file:///screen.png' },
      { type: ShareType.profit, base: '', profitPercent: 12.5 },
      { type: ShareType.profit, base: 'BTC', profitPercent: -3 },
      ...tapped(AppRouterName.Share),
    ],
    [AppRouterName.Web]: { url: 'https://www.kestrelvane.example/' },
    [AppRouterName.Video]: { source: { uri: 'https://www.kestrelvane.example/clip.mp4' } },
  };
}
