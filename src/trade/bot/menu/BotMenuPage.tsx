/*
 * Shows the menu of bot types: the main bots as items of their own, then up to three titled
 * sections with a grid of smaller items. The groups come from `useBotMenuConfig`, and a press on
 * any item is passed straight to the parent.
 */
import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../../device/Constants';
import { BotMenuItemView } from './BotMenuItemView';
import type { BotMenuItem } from './botMenu';
import { MainBotMenuItemView } from './MainBotMenuItemView';
import { useBotMenuConfig } from './useBotMenuConfig';

interface BotMenuPageProps {
  onPressMenuItem: (item: BotMenuItem) => void;
}

export const BotMenuPage = ({ onPressMenuItem }: BotMenuPageProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { mainBots, gridBots, trailingBots, otherBots } = useBotMenuConfig();

  // A group without items gives no heading either. This is called as a plain function, not
  // rendered as a component; as a component it would be a new type on each render, and React would
  // mount its items again.
  const section = (title: string, items: readonly BotMenuItem[]) => {
    if (items.length === 0) return null;
    return (
      <View>
        <Text style={styles.heading} role="heading">
          {str(title)}
        </Text>
        <View style={styles.grid}>
          {items.map((item) => (
            <View key={item.orderType} style={styles.cell}>
              <BotMenuItemView item={item} onPress={onPressMenuItem} />
            </View>
          ))}
        </View>
      </View>
    );
  };

  return (
    <ScrollView contentContainerStyle={styles.page}>
      {mainBots.map((item) => (
        <MainBotMenuItemView key={item.orderType} item={item} onPress={onPressMenuItem} />
      ))}
      {section('advanced_grid_bot', gridBots)}
      {section('smart_trade_bot', trailingBots)}
      {section('other_bot', otherBots)}
    </ScrollView>
  );
};

/**
 * Three cells take 3 × 33.3 = 99.9% of a row, so a fourth one wraps. At 33.4% they would need
 * 100.2%, and only two would fit.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { padding: 15, paddingBottom: Constants.bottomOffset },
    heading: {
      marginTop: 20,
      marginBottom: 14,
      fontSize: 14,
      fontWeight: Constants.bold,
      color: theme.colorTextAccent,
    },
    grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 20 },
    cell: { width: '33.3%', alignItems: 'center' },
  });
