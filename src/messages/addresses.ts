export const SUPPORT_MAIL = 'support@quilmo.example';
export const SUPPORT_CHAT = 'https://chat.quilmo.example/support';
export const COMMUNITY_CHAT = 'https://chat.quilmo.example/community';
export const BOTS_WEB_PAGE = 'https://www.quilmo.example/bots?from=kestrelvane';

/** Pages of the help centre. A language with articles of its own passes its own name. */
export const appHelp = (language: string) => {
  const home = `https://help.quilmo.example/${language}`;
  return {
    home,
    /** How a key is created on the web site of an exchange. */
    createApiKey: (exchange: string) => `${home}/articles/create-api-key-${exchange}`,
    bot: (name: string) => `${home}/articles/bot-${name}`,
    botParameters: (name: string) => `${home}/articles/bot-${name}-parameters`,
  };
};
