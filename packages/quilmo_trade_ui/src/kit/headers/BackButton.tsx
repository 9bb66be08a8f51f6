/*
 * Draws a labelled icon button that leaves the screen, with a separate image for Android. A given
 * `onPress` replaces the leaving altogether, so such a handler has to navigate by itself if the
 * screen should close.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import backAndroid from '../../resource/images/icon/ic_back_android.png';
import backIos from '../../resource/images/icon/ic_back_ios.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';

export interface BackButtonProps {
  /** Called when the button is pressed. By default a press leaves the screen. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * `iconSize` is kept out of `BackButtonProps`, so that a wrapper such as `NavigationBackView` can
 * fix the size without offering it to its own callers.
 */
export const BackButton = ({
  iconSize,
  onPress,
  style,
}: BackButtonProps & { iconSize: number }) => {
  const theme = useTheme();
  const str = useStr();
  const navigation = useNavigation();

  const leave = () => {
    // On the first screen there is nothing to go back to, and a press does nothing.
    if (navigation.canGoBack()) {
      navigation.goBack();
    }
  };

  return (
    <TouchableOpacity
      onPress={onPress ?? leave}
      aria-label={str('navigate_back')}
      style={[styles.touch, style]}
      touchViewStyle={styles.content}
    >
      <Image
        source={Constants.isAndroid ? backAndroid : backIos}
        style={{
          width: iconSize,
          height: iconSize,
          marginLeft: 15,
          tintColor: theme.colorTextAccent,
        }}
      />
    </TouchableOpacity>
  );
};

const styles = StyleSheet.create({
  touch: { width: 80, height: 44, justifyContent: 'center' },
  content: { justifyContent: 'flex-start' },
});
