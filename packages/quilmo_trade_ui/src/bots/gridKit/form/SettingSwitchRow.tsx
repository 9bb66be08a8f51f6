/*
 * Lays out one setting: a title, an info icon that opens an explanation, and the control that the
 * caller passes as `children`. The row doesn't know the setting's value.
 */
import { coloursOf, useTheme } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { showNotice } from '../../../kit/dialogs/ask';
import { PText } from '../../../kit/text/PText';
import infoDark from '../../../resource/images/icon/ic_info_dark.png';
import infoLight from '../../../resource/images/icon/ic_info_light.png';

interface SettingSwitchRowProps {
  /**
   * Names the whole group for screen readers, too, while `infoTitle` names the icon.
   */
  title: string;
  infoTitle: string;
  infoContent: string;
  children: ReactNode;
}

export const SettingSwitchRow = ({
  title,
  infoTitle,
  infoContent,
  children,
}: SettingSwitchRowProps) => {
  const theme = useTheme();
  // Subscribes without a handler, because nothing in the row depends on how the notice is closed.
  const explain = () => showNotice({ title: infoTitle, content: infoContent }).subscribe();
  return (
    <View role="group" aria-label={title} style={styles.row}>
      <PText style={[styles.title, { color: coloursOf(theme).text }]}>{title}</PText>
      <TouchableOpacity onPress={explain} aria-label={infoTitle} hitSlop={10} style={styles.info}>
        <Image source={theme.isLight ? infoLight : infoDark} style={styles.icon} />
      </TouchableOpacity>
      <View style={styles.switch}>{children}</View>
    </View>
  );
};

/**
 * The title is the part that gives way. In a row 300 wide, the switch takes 165 and the icon 28,
 * so a long title wraps within the remaining 107.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  title: { flexShrink: 1, fontSize: 13 },
  info: { width: 28, height: 40, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 14, height: 14 },
  switch: { width: '55%', marginLeft: 'auto' },
});
