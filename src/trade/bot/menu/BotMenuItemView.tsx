import { Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../../device/Constants';
import type { BotMenuItem } from './botMenu';

interface BotMenuItemViewProps {
  item: BotMenuItem;
  onPress: (item: BotMenuItem) => void;
}

export const BotMenuItemView = ({ item, onPress }: BotMenuItemViewProps) => {
  const styles = useStyle(createStyles);
  return (
    <Pressable style={styles.cell} role="button" onPress={() => onPress(item)}>
      <Image source={item.icon} style={styles.icon} />
      <Text style={styles.title} numberOfLines={2}>
        {item.title}
      </Text>
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    cell: { width: 94.5, height: 80, alignItems: 'center' },
    icon: { width: 58.5, height: 58.5 },
    title: {
      // The title is wider than its cell and reaches up to the next title, so that Japanese names
      // fit on one line.
      marginHorizontal: -7,
      maxWidth: 108.5,
      fontSize: 12,
      lineHeight: 15,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: theme.colorTextAccent,
    },
  });
