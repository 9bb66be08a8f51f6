/** Pages of the help centre, by the language that an article is written in. */
export const tradeHelp = (language: string) => {
  const article = (name: string) => `https://help.kestrelvane.example/${language}/${name}`;
  return {
    arbitrageProtectionPlan: article('arbitrage-protection-plan'),
    countryRestrictions: article('country-restrictions'),
    leveragedTokens: article('leveraged-tokens'),
  };
};

/** Shows how each kind of bot works. */
export const TUTORIALS_PAGE = 'https://activity.kestrelvane.example/activity/tutorials/index.html';
