import {
  ExchangeID,
  type ExchangeOrderType,
  isAnswerLost,
  TradeUtils,
} from '@kestrelvane/trade_lib';
import { ParseErrorUtils, readCreateOrderError } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { ask, askInOwnSheet } from '../../kit/dialogs/ask';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { openLink } from '../../kit/host/openLink';
import { getOrderTypeDesc } from '../types/orderTexts';
import { LinkEnterSheetModal } from './alerts/LinkEnterSheetModal';

const showTooManyBotsDialog = ($st: Str, market: string) =>
  ask({
    title: $st('trade_bot_can_not_open_more'),
    content:
      market === ExchangeID.BINANCE
        ? $st('trade_bot_can_not_open_more_5_1_binance_desc')
        : $st('trade_bot_can_not_open_more_reason', { market }),
    yes: $st('button_check'),
  }).subscribe((isConfirmed) => {
    if (isConfirmed) openLink($st('quilmo_url_from_binance_max_2_bot_desc'));
  });

const showMaintenanceSheet = (symbol: string) =>
  askInOwnSheet(($st) => ({
    title: $st('can_not_create_bot'),
    content: $st('bot_error_50', { symbol }),
    singleButton: true,
    yes: $st('button_ok'),
  })).subscribe();

const showCountryBlockSheet = (theme: ThemeData, $st: Str, title: string, content: string) =>
  LinkEnterSheetModal(
    title,
    content,
    $st('view_related_announcements'),
    $st('trade_enter'),
    theme,
    $st('affiche_of_future_country_limit_link'),
  ).subscribe();

/**
 * The name of a bot's type, for error messages. Some types have a message with the type as its id.
 * `$st` returns the id of a missing message, and the name of the creation form is used then.
 */
const botName = (orderType: ExchangeOrderType, $st: Str): string => {
  const name = $st(orderType);
  return name === orderType ? getOrderTypeDesc(orderType, $st) : name;
};

/**
 * Shows why a bot or an order couldn't be created. Most errors appear in a toast. A dialog or sheet
 * explains that there are too many bots, that the market is closed or that the country is blocked.
 */
export const processCreateOrderError = (
  orderType: ExchangeOrderType,
  error: unknown,
  base: string,
  quote: string,
  theme: ThemeData,
  $st: Str,
  market: string,
): void => {
  // When the service's answer was lost, the bot may exist. Says so, instead of reporting a failure.
  if (isAnswerLost(error)) {
    toastAnswerLost($st('trade_create_order_answer_lost'));
    return;
  }
  const { code, data } = readCreateOrderError(error);
  const country = ParseErrorUtils.parseRemoteCountryCodeToString(data?.country ?? '', $st);
  switch (code) {
    case -45:
    case -46:
      showTooManyBotsDialog($st, market);
      return;
    case -50:
    case -49:
    case -50004:
    case -50005: {
      const shownBase = data?.base
        ? TradeUtils.parseDisplay(data.base, quote, ExchangeID.QUILMOV2).baseDisplay
        : base;
      showMaintenanceSheet(`${shownBase}/${quote}`);
      return;
    }
    case -98:
    case -99070:
    case 40300950:
      showCountryBlockSheet(
        theme,
        $st,
        $st('leverage_coin_trading_country_disable'),
        $st('leverage_coin_trading_country_disable_desc', { country }),
      );
      return;
    case -99:
    case -99080: {
      const bot = botName(orderType, $st);
      showCountryBlockSheet(
        theme,
        $st,
        $st('bot_trading_country_disable', { bot }),
        $st('bot_trading_country_disable_desc', { bot, country }),
      );
      return;
    }
    default:
      toast(ParseErrorUtils.parseCreateOrderError(orderType, error, base, quote, $st));
  }
};
