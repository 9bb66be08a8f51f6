/*
 * Lays out one setting as a row: a picture, a title, an optional info button and the control given
 * as children. It keeps no state of the setting, which belongs to whoever supplies the control.
 */
import { coloursOf, useTheme } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { showNotice } from '../../../kit/dialogs/ask';
import { PText } from '../../../kit/text/PText';
import infoDark from '../../../resource/images/icon/ic_info_dark.png';
import infoLight from '../../../resource/images/icon/ic_info_light.png';

interface SettingLineProps extends PropsWithChildren {
  /**
   * Tinted with the text colour, so only its shape shows, not its own colours.
   */
  picture: ImageSourcePropType;
  title: string;
  /**
   * Without it there is no info button. `content` is also the button's accessible label.
   */
  info?: { title: string; content: string };
}

export const SettingLine = ({ picture, title, info, children }: SettingLineProps) => {
  // The whole theme is needed, not just its colours: the info picture isn't tinted, so `isLight`
  // selects one of two files.
  const theme = useTheme();
  const { text } = coloursOf(theme);
  return (
    <View role="group" aria-label={title} style={styles.row}>
      <Image source={picture} style={[styles.picture, { tintColor: text }]} />
      <PText style={[styles.title, { color: text }]}>{title}</PText>
      {info && (
        <TouchableOpacity
          aria-label={info.content}
          onPress={() => showNotice(info).subscribe()}
          hitSlop={10}
          style={styles.info}
        >
          <Image source={theme.isLight ? infoLight : infoDark} style={styles.infoPicture} />
        </TouchableOpacity>
      )}
      <View style={styles.control}>{children}</View>
    </View>
  );
};

/**
 * The automatic left margin pushes the control to the right edge, and a long title shrinks to
 * leave room for it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  picture: { width: 16, height: 16 },
  title: { flexShrink: 1, marginLeft: 6, fontSize: 13 },
  info: { padding: 6 },
  infoPicture: { width: 14, height: 14 },
  control: { marginLeft: 'auto' },
});
