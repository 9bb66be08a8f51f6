/*
 * Opens two pages by navigating to their routes with ready-made parameters, and logs what they
 * report back. Callbacks travel in the route parameters, so a page's result reaches the `Answers`
 * element here through `log`. A navigator that knows both routes must surround this component.
 */
import { PButton } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { AppRouterName } from '../../../src/navigation/routeNames';
import { Answers, useAnswers } from '../Answers';
import { Specimen, Specimens } from '../Specimens';

/**
 * Each key is sent as the route's `type`, while the value serves as both the page title and the
 * button text.
 */
const strategies = { grid: 'Grid', ig: 'Infinity Grid', aip: 'DCA', smart_trade: 'Smart Trade' };

/*
 * Shows pages that no screen of the app opens. The report needs a user of the local services: call
 * `kestrelvaneDevice.startSession('demo@kestrelvane.example')` first.
 */
export const PageParts = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const themeData = useTheme();
  const $st = useStr();
  const { answers, log } = useAnswers();

  const openStrategy = (type: string, title: string) =>
    navigation.navigate('BotStrategyDetail', {
      type,
      title,
      symbol: { symbol: 'BTC/USDT' },
      themeData,
      $st,
      gridBearishRate: 35,
      // Collects however many arguments the page passes and logs them as one JSON array, so a call
      // with 'grid' and 5 would log ["grid",5].
      onStrategySelected: (...choice: unknown[]) => log(JSON.stringify(choice)),
    });
  const openReport = () =>
    navigation.navigate(AppRouterName.OrderStuckReport, {
      orderId: 'bot-1',
      onGoBack: () => log('reported'),
    });
  return (
    <Specimens>
      <Specimen name="BotStrategyDetail">
        {Object.entries(strategies).map(([type, title]) => (
          <PButton key={type} text={title} onPress={() => openStrategy(type, title)} />
        ))}
      </Specimen>
      <Specimen name="OrderStuckReport">
        <PButton text="Report" onPress={openReport} />
      </Specimen>
      <Answers answers={answers} />
    </Specimens>
  );
};
