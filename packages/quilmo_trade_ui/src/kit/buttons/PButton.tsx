/*
 * Renders a text button with optional images and a spinner, or a bare close icon when the type
 * asks for it. `PButton` makes that choice, and the text variant takes its colours from
 * `pButtonLook`, which combines type, disabled state and theme. Of the flags, only `disabled`
 * stops presses; `fakeDisable` and `loading` just change what is shown.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { memo, useMemo } from 'react';
import {
  ActivityIndicator,
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { UiUtils } from '../text/UiUtils';
import { ButtonText } from './ButtonText';
import { CloseIconButton } from './CloseIconButton';
import { PButtonType, pButtonLook } from './pButtonLook';
import { TouchableOpacity } from './TouchableOpacity';

export interface PButtonProps {
  text?: string;
  type?: PButtonType;
  onPress?: () => void;
  disabled?: boolean;
  /**
   * Makes a primary button look disabled. It still reports presses, so that the parent can say what
   * is wrong.
   */
  fakeDisable?: boolean;
  /** Shows a spinner in the button, which still reports presses. */
  loading?: boolean;
  loadingColor?: string;
  /** Makes the button as wide as its parent. */
  block?: boolean;
  /**
   * Takes effect only on a primary button that neither is nor looks disabled, because no other
   * look carries a shadow.
   */
  shadow?: boolean;
  leftImage?: ImageSourcePropType;
  leftImageStyle?: StyleProp<ImageStyle>;
  rightImage?: ImageSourcePropType;
  rightImageStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  /**
   * Can override the look's text colour, but the images and the spinner don't follow it.
   */
  textStyle?: StyleProp<TextStyle>;
}

const TextPButton = ({
  text,
  type = PButtonType.default,
  onPress,
  disabled = false,
  fakeDisable = false,
  loading = false,
  loadingColor,
  block,
  shadow,
  leftImage,
  leftImageStyle,
  rightImage,
  rightImageStyle,
  style,
  textStyle,
}: PButtonProps) => {
  const theme = useTheme();
  const look = useMemo(
    () => pButtonLook(theme, { type, disabled, fakeDisable }),
    [theme, type, disabled, fakeDisable],
  );
  // Also serves as the corner radius: anything above half the height gives fully round ends.
  const height = UiUtils.autoWidth(46);
  const tint = { tintColor: look.text };
  return (
    <TouchableOpacity
      decides
      onPress={onPress}
      disabled={disabled}
      activeOpacity={0.5}
      accessibilityState={{ disabled, busy: loading }}
      style={[
        styles.row,
        { height, borderRadius: height, backgroundColor: look.fill },
        block ? styles.block : styles.compact,
        shadow ? look.shadow : styles.noShadow,
        style,
      ]}
    >
      {leftImage && (
        <Image source={leftImage} style={[styles.image, styles.left, tint, leftImageStyle]} />
      )}
      <ButtonText fontWeight="600" style={[styles.text, { color: look.text }, textStyle]}>
        {text}
      </ButtonText>
      {rightImage && (
        <Image source={rightImage} style={[styles.image, styles.right, tint, rightImageStyle]} />
      )}
      {loading && (
        <ActivityIndicator size={14} color={loadingColor ?? look.text} style={styles.right} />
      )}
    </TouchableOpacity>
  );
};

/**
 * `memo` compares props shallowly, so an inline callback or style object renders the button again
 * whenever the parent renders. For a close button only `onPress` counts; text, style and
 * `disabled` have no effect.
 */
export const PButton = memo((props: PButtonProps) =>
  props.type === PButtonType.close ? (
    <CloseIconButton onPress={props.onPress} />
  ) : (
    <TextPButton {...props} />
  ),
);

/**
 * The caller's `style` follows these, so it can replace the compact width of 153.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  block: { width: '100%' },
  compact: { width: 153 },
  noShadow: { shadowColor: 'transparent', shadowOpacity: 0, elevation: 0 },
  text: { fontSize: 17, lineHeight: 24 },
  image: { width: 11, height: 11 },
  left: { marginRight: 5 },
  right: { marginLeft: 5 },
});
