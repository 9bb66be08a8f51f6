import { NativeModules } from 'react-native';

const { Analytics } = NativeModules;

/** The longest parameter that the analytics service accepts: it truncates longer ones. */
const MAX_PARAMETER_LENGTH = 100;

type Parameters = Record<string, unknown>;

/** Ignores events that can't be sent, because analytics must never disturb the app. */
function ignoreFailure(sent: Promise<void>): void {
  sent.catch(() => {});
}

function report(name: string, parameters: Parameters): void {
  ignoreFailure(Analytics.logEvent(name, parameters));
}

const MESSAGE_PART = new RegExp(`.{1,${MAX_PARAMETER_LENGTH}}`, 'gs');

/** Splits a long text into several parameters: message, message2, message3 … */
function putLongString(parameters: Parameters, text: string): void {
  for (const [index, part] of (text.match(MESSAGE_PART) ?? []).entries()) {
    const name = index === 0 ? 'message' : `message${index + 1}`;
    parameters[name] = part;
  }
}

function keyImport(exchange: string, success: boolean, message = ''): Parameters {
  const parameters: Parameters = { exchange, success: String(success), message: '' };
  putLongString(parameters, message);
  return parameters;
}

/** Creates the function that reports one step of copying a bot from the rank lists. */
function copyTrade(step: string) {
  return (copy_type: string, order_type: string, copy_from: string) =>
    report(`copy_trade_${step}`, { copy_type, order_type, copy_from });
}

/** All analytics events are sent from here, with a function for each. */
export const Report = {
  screen_view: (screen_name: string) => ignoreFailure(Analytics.logScreenView({ screen_name })),
  sign_up: () => ignoreFailure(Analytics.logSignUp({ method: 'kv' })),
  login: () => ignoreFailure(Analytics.logLogin({ method: 'kv' })),
  share: (content_type: string, item_id: string, method = '') =>
    ignoreFailure(Analytics.logShare({ content_type, item_id, method })),

  import_key_result: (exchange: string, success: boolean, message?: string) =>
    report('import_key_result', keyImport(exchange, success, message)),
  /**
   * Reports the import of an API key on the rank lists. It also counts as a normal import, so both
   * events are sent.
   */
  bot_rank_import_key_result: (exchange: string, success: boolean, message?: string) => {
    const parameters = keyImport(exchange, success, message);
    report('bot_rank_import_key_result', parameters);
    report('import_key_result', parameters);
  },
  open_exchange_app: (exchange: string) => report('open_exchange_app', { exchange }),

  video_play_start: (url: string) => report('video_play_start', { url }),
  /** Reports the end of a video. `play_time` is in whole seconds. */
  video_play_end: (url: string, play_time: number, success: boolean) =>
    report('video_play_end', { url, play_time, success }),
  video_play_error: (url: string, error: string) => report('video_play_error', { url, error }),

  bot_rank_copy: (id: string, action: string, type: string) =>
    report('bot_rank_copy', { id, action, type }),
  copy_trade_show_create: copyTrade('show_create'),
  copy_trade_click_create: copyTrade('click_create'),
  copy_trade_success: copyTrade('success'),
  copy_trade_balance_info: (
    copy_type: string,
    order_type: string,
    copy_from: string,
    base: string,
    quote: string,
    base_balance: number,
    quote_balance: number,
  ) =>
    report('copy_trade_balance_info', {
      copy_type,
      order_type,
      copy_from,
      base,
      quote,
      base_balance,
      quote_balance,
    }),
};
