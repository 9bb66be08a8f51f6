/*
 * Explains one type of bot and reports the user's choice to the screen that opened it. Grid bots
 * have their own details, and other types share `CommonStrategyDetails`. Both get `choose`, which
 * calls `onStrategySelected` from the route's params and then leaves the page.
 */
import { ExchangeOrderType, type ExchangeSymbol, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { type Str, type ThemeData, useStr, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { useRouteParams } from '../../kit/host/useRouteParams';
import { CommonStrategyDetails } from './CommonStrategyDetails';
import { GridTradingDetails } from './GridTradingDetails';
import type { ChooseStrategy, Prediction } from './strategyParts';
import { TutorialTipsToast } from './TutorialTipsToast';

interface BotStrategyDetailParams {
  type: ExchangeOrderType;
  /** The name of the bot type. */
  title: string;
  symbol: ExchangeSymbol;
  api?: TradeAPIImpl;
  themeData: ThemeData;
  $st: Str;
  /** The percentage of users who expect the price to fall. */
  gridBearishRate?: number;
  onStrategySelected?: (type: ExchangeOrderType, choice?: { prediction: Prediction }) => void;
}

export const BotStrategyDetailOptions = ({ route }: { route: { params?: object } }) => {
  // These params have no fallbacks here, unlike in the page itself, so whoever opens the page must
  // pass at least `symbol`.
  const { title, symbol, themeData, $st } = route.params as BotStrategyDetailParams;
  return {
    title: `${title} (${symbol.symbol})`,
    // The theme and texts come from the params because this options function isn't a component and
    // can't call hooks.
    headerRight: () => <TutorialTipsToast themeData={themeData} $st={$st} />,
  };
};

/** The page that explains a type of bot. `onStrategySelected` receives the user's choice. */
export const BotStrategyDetail = () => {
  const navigation = useNavigation();
  const theme = useTheme();
  const str = useStr();
  const params = useRouteParams<BotStrategyDetailParams>();
  // Keeps the params of the first render, so that the content stays the same if they change while
  // the page is open.
  const [initialParams] = useState(params);
  const { type, title = '', themeData = theme, $st = str, gridBearishRate } = initialParams;

  const choose: ChooseStrategy = (chosen, prediction) => {
    // Read from the current `params`, not from `initialParams`, so the latest callback is called.
    const { onStrategySelected } = params;
    // Without a prediction the callback gets one argument only, not an object with an undefined
    // `prediction`.
    if (prediction) onStrategySelected?.(chosen, { prediction });
    else onStrategySelected?.(chosen);
    navigation.goBack();
  };
  const commonProps = { themeData, $st, onChoose: choose };
  if (!type) return null;
  return type === ExchangeOrderType.grid ? (
    <GridTradingDetails {...commonProps} gridBearishRate={gridBearishRate} />
  ) : (
    <CommonStrategyDetails {...commonProps} botType={type} title={title} />
  );
};
