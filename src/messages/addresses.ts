export const SUPPORT_MAIL = 'support@kestrelvane.example';
export const SUPPORT_CHAT = 'https://chat.kestrelvane.example/support';
export const COMMUNITY_CHAT = 'https://chat.kestrelvane.example/community';
export const COMMUNITY_INVITATION = 'https://chat.kestrelvane.example/invite';
export const SOCIAL_PROFILE = 'https://social.kestrelvane.example/kestrelvane';
/** Chats for help with importing a key, one for each messenger. */
export const TELEGRAM_HELP_CHAT = 'https://chat.kestrelvane.example/api-keys';
export const KAKAO_HELP_CHAT = 'https://chat.kestrelvane.example/ko/api-keys';
/** Users who lost their authenticator send an SMS to this number. */
export const SMS_SERVICE_NUMBER = '+1 202 555 0142';
/** Like `SMS_SERVICE_NUMBER`, but for phone numbers of Taiwan. */
export const SMS_SERVICE_NUMBER_TAIWAN = '+1 202 555 0186';
/** Shown to users of exchanges that allow few bots: the page explains where they can run more. */
export const BOTS_WEB_PAGE = 'https://www.quilmo.example/bots?from=kestrelvane';
/** Opens the exchange's app if it is installed; otherwise a store page is opened. */
export const BINANCE_APP = 'binance-app.example://api-keys';
export const BINANCE_APP_IN_STORE = {
  android: 'https://store.kestrelvane.example/android/binance',
  ios: 'https://store.kestrelvane.example/ios/binance',
};

export const appHelp = (language: string) => {
  const home = `https://help.kestrelvane.example/${language}`;
  return {
    home,
    createApiKey: (exchange: string) => `${home}/create-api-key/${exchange}`,
    bot: (name: string) => `${home}/bots/${name}`,
    botParameters: (name: string) => `${home}/bots/${name}/parameters`,
  };
};
