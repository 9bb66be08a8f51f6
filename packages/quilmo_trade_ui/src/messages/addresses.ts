/** Pages of the help centre that the trading screens open. Each language has its own copies. */
export const tradeHelp = (language: string) => {
  const article = (name: string) => `https://help.quilmo.example/${language}/articles/${name}`;
  return {
    arbitrageProtectionPlan: article('arbitrage-protection-plan'),
    countryRestrictions: article('country-restrictions'),
    leveragedTokens: article('leveraged-tokens'),
  };
};
