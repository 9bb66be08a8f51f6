/*
 * Draws a help icon that opens the tutorials and, until a stored mark says it was seen, a bubble
 * with a tip below it. The mark is read once on mount. It is written when the icon is pressed
 * while the bubble shows, and again on unmount, so that a later mount finds it. The tip's text is
 * also the accessible label of the icon.
 */
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { catchError, of, take } from 'rxjs';
import { hasRoute } from '../../kit/host/hasRoute';
import { LocalStorageKeys, LocalStorageTool } from '../../kit/host/LocalStorageTool';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import { TUTORIALS_PAGE } from '../../messages/addresses';
import help from '../../resource/images/icon/ic_info_light.png';

/**
 * The effect only tests whether the stored value is truthy, so this must not become an empty
 * string.
 */
const SEEN = 'shown';
const TIP_KEY = LocalStorageKeys.BotStrategyTutorialTipsShowSwitch;

interface TutorialTipsToastProps {
  themeData: ThemeData;
  $st: Str;
}

/**
 * The header button that opens the tutorials. On the first visit, a bubble points to the button.
 */
export const TutorialTipsToast = ({ themeData, $st }: TutorialTipsToastProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Starts hidden, so that a returning user sees no flash of the bubble while the storage is read.
  const [isTipVisible, setTipVisible] = useState(false);

  useEffect(() => {
    // Only the first value counts, so a later write can't change the bubble through this stream. A
    // failed read becomes undefined, which counts as not seen and shows the tip.
    const subscription = LocalStorageTool.get(TIP_KEY)
      .pipe(
        take(1),
        catchError(() => of(undefined)),
      )
      .subscribe((seen) => setTipVisible(!seen));
    // Leaving counts as having seen the tip, even if the icon was never pressed.
    return () => {
      subscription.unsubscribe();
      LocalStorageTool.set(TIP_KEY, SEEN);
    };
  }, []);

  const open = () => {
    if (isTipVisible) {
      setTipVisible(false);
      LocalStorageTool.set(TIP_KEY, SEEN);
    }
    // In a navigator without a webview route, the press only hides the bubble.
    if (hasRoute(navigation, 'webview')) navigation.navigate('webview', { url: TUTORIALS_PAGE });
  };

  const { brand } = coloursOf(themeData);
  const tip = $st('bot_strategy_tutorial_tips');
  return (
    <View style={styles.container}>
      <Pressable role="button" aria-label={tip} hitSlop={12} onPress={open}>
        <Image source={help} style={[styles.icon, { tintColor: themeData.colorTextAccent }]} />
      </Pressable>
      {isTipVisible && (
        <View style={[styles.bubble, { backgroundColor: brand }]}>
          <View style={[styles.arrow, { borderBottomColor: brand }]} />
          <PText numberOfLines={1} style={styles.tip}>
            {tip}
          </PText>
        </View>
      )}
    </View>
  );
};

/**
 * The arrow is a view without content whose borders form a triangle, 12 wide and 10 high. Its top
 * of -10 puts it right on the bubble's upper edge.
 */
const styles = StyleSheet.create({
  // In a column, the bubble would be only as wide as the icon.
  container: { flexDirection: 'row', marginRight: 20 },
  icon: { width: 20, height: 20 },
  bubble: {
    position: 'absolute',
    top: 66,
    right: -5,
    height: 40,
    paddingHorizontal: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
  },
  arrow: {
    position: 'absolute',
    top: -10,
    right: 10,
    borderLeftWidth: 6,
    borderRightWidth: 6,
    borderBottomWidth: 10,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  tip: { fontSize: 14, fontWeight: Constants.bold, color: '#FFFFFF' },
});
