/*
 * Maps the error codes of a refused order to functions that write the user's message. A caller
 * looks up the numeric code and calls the formatter it finds with one `RefusedOrder`, from which
 * each formatter takes only the parts it needs. Formatters return "" when a required detail is
 * missing, so the caller has to supply a fallback text. Limits on the invested amount come from
 * `investLimitErrors`, which transfers into running bots use too.
 */
import { ExchangeID, TradeUtils } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { CreateOrderError, CreateOrderErrorData } from './CreateOrderError';
import { parseRemoteCountryCodeToString } from './countryNames';
import { investLimitErrors } from './investLimitErrors';

export interface RefusedOrder {
  orderType: string;
  error: CreateOrderError;
  data: CreateOrderErrorData;
  base: string;
  quote: string;
  $st: Str;
}

/**
 * Formats the user's message for a refused order; "" when the refusal lacks a detail that the
 * message needs.
 */
type FormatMessage = (refused: RefusedOrder) => string;

const plain =
  (id: string): FormatMessage =>
  ({ $st }) =>
    $st(id);

/**
 * `max` is fixed here and not read from the refusal, so a changed limit on the service's side
 * needs a change in the table.
 */
const withMax =
  (id: string, max: string | number): FormatMessage =>
  ({ $st }) =>
    $st(id, { max });

/** Converts the exchange's name for a coin, which the service sends, to the name that users see. */
const displayCoin = (coin: string) =>
  TradeUtils.parseDisplay(coin, '', ExchangeID.QUILMOV2, '').baseDisplay;

/**
 * Each coin falls back to the order's own on its own, so a refusal without data still names a
 * pair. With base ETH3P and quote MBTC in the data, the symbol is "ETH3L/mBTC"; with no data, an
 * order for BTC and USDT gives "BTC/USDT".
 */
const pairUnderMaintenance: FormatMessage = ({ data, base, quote, $st }) => {
  const shownBase = data.base ? displayCoin(data.base) : base;
  const shownQuote = data.quote ? displayCoin(data.quote) : quote;
  return $st('bot_error_50', { symbol: `${shownBase}/${shownQuote}` });
};

/**
 * A missing country becomes "", which has no translation and comes back as "", so the message is
 * still shown, with an empty country.
 */
const countryOf = ({ data, $st }: RefusedOrder) =>
  parseRemoteCountryCodeToString(data.country ?? '', $st);

const leveragedTokensBlocked: FormatMessage = (refused) =>
  refused.$st('leverage_coin_trading_country_disable_desc', { country: countryOf(refused) });

/**
 * The order type doubles as the message id of the bot's name, so each type that can get this
 * refusal needs a translation under its own id.
 */
const botBlocked: FormatMessage = (refused) =>
  refused.$st('bot_trading_country_disable_desc', {
    country: countryOf(refused),
    bot: refused.$st(refused.orderType),
  });

const leveragedTokenStuck = plain('trade_error_leveraged_manual_3x_stuck');

/** The text before the amount in the service's message for error -48. */
const LEVERAGED_INVESTMENT = 'leveraged coin investment exceed ';

/**
 * Keys are numbers, so a code that arrives as text must be converted before the lookup. The entry
 * for -48 cuts the message by the length of the known prefix: "leveraged coin investment exceed
 * 5000" leaves "5000". Entries spread from `investLimitErrors` would replace earlier ones with the
 * same code, and be replaced by later ones.
 */
export const CreateOrderErrorTable: ReadonlyMap<number, FormatMessage> = new Map<
  number,
  FormatMessage
>([
  [-16202, plain('account_expired_relogin_content')],
  [-40101, plain('trade_grid_error_sign_failed')],
  [-40102, plain('trade_grid_error_sign_failed')],
  [-40104, plain('invalid_timestamp_check_time')],
  [-33, plain('grid_create_error_has_pending')],
  [-34, plain('grid_create_error_too_many_micro_order')],
  [-36, plain('grid_create_error_too_many_row')],
  [-37, plain('grid_create_error_too_many_one_key')],
  [-44, plain('grid_future_has_same_symbol_opening_order')],
  [-45, plain('gird_orders_count_no_more_than_two')],
  [-47, withMax('trade_error_bot_order_can_not_more', 30)],
  [
    -48,
    ({ error, $st }) =>
      $st('trade_error_symbol_invest_high', {
        max: (error.message ?? '').slice(LEVERAGED_INVESTMENT.length),
      }),
  ],
  [-49, pairUnderMaintenance],
  [-50, pairUnderMaintenance],
  [-50004, pairUnderMaintenance],
  [-50005, pairUnderMaintenance],
  [-51, plain('trade_error_leveraged_bot_3x_stuck')],
  [-53, withMax('trade_loan_exceed_max_loan', '1,000,000 USDT')],
  [-54, withMax('trade_loan_exceed_max_margin_percent', '50%')],
  [-55, withMax('trade_loan_exceed_max_loan_on_3x', '100,000 USDT')],
  [-98, leveragedTokensBlocked],
  [-99070, leveragedTokensBlocked],
  [40300950, leveragedTokensBlocked],
  [-99, botBlocked],
  [-99080, botBlocked],
  [-100, plain('symbol_not_support_trading')],
  [-50002, plain('bot_error_opening_in_this_pair')],
  [-50003, plain('fsa_error_had_order_already')],
  [-50006, leveragedTokenStuck],
  [40300600, leveragedTokenStuck],
  ...investLimitErrors,
  [
    -60006,
    ({ data: { quote_total_investment_max: max }, quote, $st }) =>
      max ? $st('trade_error_investment_limit_exceeded', { max: `${max} ${quote}` }) : '',
  ],
  [-99003, ({ data }) => data.kv_order_data?.investment?.[0] ?? ''],
  [-99999, plain('trade_error_IP_forbidden')],
  [40020999, plain('trade_error_symbol_is_banned')],
  [40101621, plain('invalid_timestamp_check_time')],
  [40300300, plain('trade_error_leveraged_coin_price_low')],
  [
    40300500,
    ({ data: { limit, quote }, $st }) =>
      limit && quote ? $st('trade_error_market_spending_more', { limit: `${limit} ${quote}` }) : '',
  ],
]);
