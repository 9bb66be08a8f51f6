/*
 * Draws one entry of the bot menu as a large card: the icon at the left, the texts and tags in the
 * middle and a "create" label at the right. The whole card is one button, so a press anywhere on
 * it, the label included, hands the item back through `onPress`.
 */
import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../device/Constants';
import type { BotMenuItem } from './botMenu';

interface MainBotMenuItemViewProps {
  /**
   * The tags double as React keys, so they must differ within one item. Without `tags` the card
   * has no tag row.
   */
  item: BotMenuItem;
  /**
   * Receives the same object that was passed as `item`, so one handler can serve a whole list of
   * cards.
   */
  onPress: (item: BotMenuItem) => void;
}

export const MainBotMenuItemView = ({ item, onPress }: MainBotMenuItemViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <Pressable style={styles.card} role="button" onPress={() => onPress(item)}>
      <Image source={item.icon} style={styles.icon} />
      <View style={styles.texts}>
        <Text style={styles.title} numberOfLines={1}>
          {item.title}
        </Text>
        <Text style={styles.subTitle} numberOfLines={2}>
          {item.subTitle}
        </Text>
        {item.tags && (
          <View style={styles.tags}>
            {item.tags.map((tag) => (
              <Text key={tag} style={styles.tag}>
                {tag}
              </Text>
            ))}
          </View>
        )}
      </View>
      <View style={styles.create}>
        <Text style={styles.createText}>{str('create')}</Text>
      </View>
    </Pressable>
  );
};

/**
 * The card's height is fixed at 110, so long texts have to be cut: the title to one line and the
 * second title to two lines of 16, together 32.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 110,
      marginBottom: 10,
      paddingHorizontal: 12,
      borderRadius: 12,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    icon: { width: 72, height: 72 },
    texts: { flex: 1, marginHorizontal: 10, gap: 6 },
    title: { fontSize: 16, fontWeight: Constants.bold, color: theme.quilmo },
    subTitle: { fontSize: 12, lineHeight: 16, color: theme.colorTextAccent },
    tags: { flexDirection: 'row', gap: 5 },
    tag: {
      paddingHorizontal: 5,
      paddingVertical: 1,
      borderWidth: StyleSheet.hairlineWidth,
      borderRadius: 3,
      borderColor: theme.quilmo,
      fontSize: 10,
      color: theme.quilmo,
    },
    create: {
      height: 30,
      paddingHorizontal: 14,
      borderRadius: 15,
      justifyContent: 'center',
      backgroundColor: theme.quilmo,
    },
    createText: { fontSize: 13, fontWeight: Constants.bold, color: '#FFFFFF' },
  });
