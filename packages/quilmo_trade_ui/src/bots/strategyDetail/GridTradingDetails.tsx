/*
 * Presents the two kinds of grid bot on one scrolling page, each as a heading with the rows that
 * start it. The classic kind has one row, which passes no prediction. The pro kind has two, which
 * pass the same order type, gridV3, and differ in their prediction. Below them, a bar compares the
 * bearish and bullish shares if a rate was given.
 */
import { ExchangeOrderType, SafeDecimal } from '@kestrelvane/trade_lib';
import { ScrollView, StyleSheet, View } from 'react-native';
import createOrder from '../../resource/images/strategy/create_order.png';
import falling from '../../resource/images/strategy/falling.png';
import rising from '../../resource/images/strategy/rising.png';
import { BothEndProcess } from './BothEndProcess';
import {
  BotHouseDetailsTitle,
  JumpBlock,
  type StrategyBodyProps,
  StrategyPicture,
} from './strategyParts';

interface GridTradingDetailsProps extends StrategyBodyProps {
  /**
   * A percentage, not a fraction: the bullish share is 100 minus this rate, so 40 shows as 40
   * against 60. Undefined hides the bar, but a rate of 0 still shows it.
   */
  gridBearishRate?: number;
}

export const GridTradingDetails = ({
  themeData,
  $st,
  gridBearishRate,
  onChoose,
}: GridTradingDetailsProps) => {
  // Both colours tint the pro rows and also colour the bar. There, the lists of colours, values
  // and titles must keep the same order, bearish first.
  const { colorIncrease, colorDecrease } = themeData;
  const classic = $st('bot_house_card_grid_classic_details');
  const pro = $st('bot_house_card_grid_pro_details');
  return (
    <ScrollView style={{ backgroundColor: themeData.colorBackground4 }}>
      <BotHouseDetailsTitle
        themeData={themeData}
        title={classic}
        description={$st('bot_house_card_grid_classic_details_desc')}
      />
      <JumpBlock
        themeData={themeData}
        text={$st('create_strategy_bot', { strategy: classic })}
        picture={<StrategyPicture source={createOrder} />}
        onPress={() => onChoose(ExchangeOrderType.gridClassic)}
      />
      <BotHouseDetailsTitle
        themeData={themeData}
        title={pro}
        description={$st('bot_house_card_grid_pro_details_desc')}
      />
      <JumpBlock
        themeData={themeData}
        text={$st('create_grid_pro_long_bot', { strategy: pro })}
        picture={<StrategyPicture source={rising} tint={colorIncrease} />}
        onPress={() => onChoose(ExchangeOrderType.gridV3, 'bullish')}
      />
      <JumpBlock
        themeData={themeData}
        text={$st('create_grid_pro_short_bot', { strategy: pro })}
        picture={<StrategyPicture source={falling} tint={colorDecrease} />}
        style={styles.second}
        onPress={() => onChoose(ExchangeOrderType.gridV3, 'bearish')}
      />
      {gridBearishRate !== undefined && (
        <View style={styles.rates}>
          <BothEndProcess
            color={[colorDecrease, colorIncrease]}
            values={[gridBearishRate, SafeDecimal.sub(100, gridBearishRate).toNumber()]}
            title={[$st('bearish'), $st('bullish')]}
          />
        </View>
      )}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  // The second block has no upper border, because the block above has a lower one.
  second: { borderTopWidth: 0 },
  rates: { marginTop: 15, marginHorizontal: 15 },
});
