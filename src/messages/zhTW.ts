import {
  appHelp,
  BOTS_WEB_PAGE,
  COMMUNITY_CHAT,
  SMS_SERVICE_NUMBER,
  SUPPORT_CHAT,
  SUPPORT_MAIL,
} from './addresses';
import type { AppMessageId } from './en';

const help = appHelp('zh-tw');

/** The app's texts in traditional Chinese. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const zhTW: Partial<Record<AppMessageId, string>> = {
  // Account tab
  account_help_center_url: help.home,

  // verification codes
  ga_reset_lost_2fa_tip: `如果更换手机，请在旧手机的谷歌验证器中使用“转移账户”，把验证码转移到新手机。\n\n如果已经无法使用，请用您的手机号发送短信至 ${SMS_SERVICE_NUMBER}，或用您的邮箱发送邮件至 ${SUPPORT_MAIL}。`,

  // API Key import: tutorials
  tutorial_create_api_key_binance: help.createApiKey('binance'),
  tutorial_create_api_key_kucoin: help.createApiKey('kucoin'),
  tutorial_create_api_key_okex: help.createApiKey('okex'),
  tutorial_create_api_key_ftx: help.createApiKey('ftx'),
  tutorial_create_api_key_bitfinex: help.createApiKey('bitfinex'),
  tutorial_create_api_key_liquid: help.createApiKey('liquid'),
  tutorial_create_api_key_probit: help.createApiKey('probit'),
  tutorial_create_api_key_indodax: help.createApiKey('indodax'),
  tutorial_create_api_key_poloniex: help.createApiKey('poloniex'),
  tutorial_create_api_key_bittrex: help.createApiKey('bittrex'),
  tutorial_create_api_key_bithumb: help.createApiKey('bithumb'),
  tutorial_create_api_key_lbank: help.createApiKey('lbank'),
  link_telegram: COMMUNITY_CHAT,

  // API Key import: tutorials of the exchanges known by a domain
  'tutorial_create_api_key_coinbase.pro': help.createApiKey('coinbase-pro'),
  'tutorial_create_api_key_huobi.pro': help.createApiKey('huobi'),
  'tutorial_create_api_key_gate.io': help.createApiKey('gate'),
  'tutorial_create_api_key_big.one': help.createApiKey('bigone'),

  // grid checks
  trade_grid_error_unknown: `未知错误，请联系客服：${SUPPORT_CHAT}`,

  // creating a bot
  quilmo_url_from_binance_max_2_bot_desc: BOTS_WEB_PAGE,

  // Bot page: bot menu
  bot_tutorial_grid: help.bot('grid'),
  bot_tutorial_future_grid: help.bot('future-grid'),
  bot_tutorial_ig: help.bot('ig'),
  bot_tutorial_leverage_grid: help.bot('leverage-grid'),
  bot_tutorial_margin_grid: help.bot('margin-grid'),
  bot_tutorial_reverse_grid: help.bot('reverse-grid'),
  bot_tutorial_smart_trade: help.bot('smart-trade'),
  bot_tutorial_trailing_sell: help.bot('trailing-sell'),
  bot_tutorial_dca: help.bot('dca'),
  bot_tutorial_twap: help.bot('twap'),
  bot_tutorial_stop_limit: help.bot('stop-limit'),

  // DCA and TWAP details
  dca_order_detail_params_infomation: help.botParameters('dca'),
  twap_order_detail_params_infomation: help.botParameters('twap'),
};

export default zhTW;
