import { Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import arrowIcon from '../images/icon/ic_right.png';

interface SettingItemViewProps {
  icon?: ImageSourcePropType;
  title?: string;
  /** A second line of text under the title. */
  content?: string;
  rightText?: string;
  rightView?: ReactNode;
  showRightIcon?: boolean;
  onPress?: () => void;
}

export const SettingItemView = ({
  icon,
  title = '',
  content,
  rightText,
  rightView,
  showRightIcon = true,
  onPress,
}: SettingItemViewProps) => {
  const styles = useStyle(createStyles);
  const style = [styles.row, title && content ? styles.tallRow : null];
  const parts = (
    <>
      {icon ? <Image source={icon} style={styles.icon} tintColor={styles.title.color} /> : null}
      <View style={rightText ? styles.shortTexts : styles.texts}>
        {title ? (
          <Text style={styles.title} numberOfLines={1}>
            {title}
          </Text>
        ) : null}
        {content ? (
          <Text style={styles.content} numberOfLines={2}>
            {content}
          </Text>
        ) : null}
      </View>
      {rightText ? (
        <Text style={styles.rightText} numberOfLines={1}>
          {rightText}
        </Text>
      ) : null}
      {rightView}
      {showRightIcon && <Image source={arrowIcon} style={styles.arrow} />}
    </>
  );
  // A row without `onPress` is a plain view, not a disabled button: for screen readers, a switch
  // inside the button would be disabled, too.
  return onPress ? (
    <Pressable style={style} role="button" onPress={onPress}>
      {parts}
    </Pressable>
  ) : (
    <View style={style}>{parts}</View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: {
      height: 60,
      marginHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: 0.5,
      borderBottomColor: theme.colorDivider,
    },
    tallRow: { height: 68 },
    icon: { width: 20, height: 20, marginRight: 12 },
    texts: { flex: 1 },
    // The title has no `flex: 1` here: when it is long, the text at the right shrinks.
    shortTexts: { flexGrow: 1 },
    title: { fontSize: 15, lineHeight: 21, color: theme.colorTextAccent },
    content: { fontSize: 11, lineHeight: 15, color: theme.c_6E727D_9AA0AA },
    rightText: { flexShrink: 1, fontSize: 15, marginLeft: 8, color: theme.c_6E727D_9AA0AA },
    arrow: { width: 16, height: 16, marginLeft: 8 },
  });
