/*
 * Draws the row with which the user adds a sub-account. It only reports the press: `KeyEntryView`
 * decides for which exchanges the row appears, and adds a form only after the existing ones pass
 * its check.
 */
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import addIcon from '../../images/keys/ic_add_round.png';

/**
 * The whole row is one button, so icon and texts react alike.
 */
export const SubAccountRow = ({ onPress }: { onPress: () => void }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { brand } = useColours();
  return (
    <Pressable style={styles.row} role="button" onPress={onPress}>
      <Image source={addIcon} style={styles.icon} tintColor={brand} />
      <View style={styles.texts}>
        <Text style={styles.title}>{str('import_api.sub_key_add_title')}</Text>
        <Text style={styles.subtitle}>{str('import_api.sub_key_add_subtitle')}</Text>
      </View>
    </Pressable>
  );
};

/**
 * Takes the colours from the theme, so the styles are a function instead of a constant.
 */
const createStyles = (theme: ThemeData) => {
  const { text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
    icon: { width: 28, height: 28 },
    texts: { flex: 1, marginLeft: 10 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: Constants.bold, color: text },
    subtitle: { fontSize: 12, lineHeight: 16, color: textSoft },
  });
};
