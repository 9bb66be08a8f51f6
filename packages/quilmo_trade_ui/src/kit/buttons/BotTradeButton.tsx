/*
 * Draws a create button in one of two shapes, chosen by size. The pill shows a small plus with a
 * text, the round form only a larger plus. Colours come from the theme and the default wording
 * from the string lookup; presses go to the caller's handlers.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import plus from '../../resource/images/icon/plus.png';
import { isQuilmoProduct } from '../host/isQuilmoProduct';
import { PText } from '../text/PText';
import { ViewEx } from '../widgets/ViewEx';
import { TouchableOpacity } from './TouchableOpacity';

interface BotTradeButtonProps {
  onPress?: () => void;
  onLongPress?: () => void;
  base: string;
  quote: string;
  /** The form of the button: "default" is a pill with a text, "min" a round button with a plus. */
  size?: 'default' | 'min';
  style?: StyleProp<ViewStyle>;
  title?: string;
}

/** The button that floats over the bot list and creates a bot. */
export const BotTradeButton = ({
  onPress,
  onLongPress,
  base,
  quote,
  size = 'default',
  style,
  title,
}: BotTradeButtonProps) => {
  const theme = useTheme();
  const str = useStr();
  const isPill = size === 'default';
  // Shown only on a pill without a title: BTC and USDT give the default text followed by
  // (BTC/USDT). An empty title counts as none, since both checks go by truthiness.
  const pair = `(${base}/${quote})`;
  const colour = isQuilmoProduct() ? theme.colorAccent2 : theme.colorAccent;
  // The round form has no text to name it, so it gets an aria-label; on the pill the visible text
  // does that.
  return (
    <View style={style}>
      <ViewEx
        style={[
          isPill ? styles.pill : styles.circle,
          { backgroundColor: colour, shadowColor: colour },
        ]}
      >
        <TouchableOpacity
          onPress={onPress}
          onLongPress={onLongPress}
          aria-label={isPill ? undefined : str('create_new_bot')}
          style={styles.touch}
        >
          <Image source={plus} style={isPill ? styles.smallPlus : styles.plus} />
          {isPill && <PText style={styles.text}>{title || str('create_new_bot')}</PText>}
          {isPill && !title && <PText style={styles.text}>{pair}</PText>}
        </TouchableOpacity>
      </ViewEx>
    </View>
  );
};

/**
 * The pill takes its height from the outer view, which the caller sizes through style; the circle
 * is fixed, its radius half its width.
 */
const styles = StyleSheet.create({
  pill: { height: '100%', borderRadius: 20, elevation: 10 },
  circle: { width: 50, height: 50, borderRadius: 25, elevation: 10 },
  touch: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
  smallPlus: { width: 12, height: 12 },
  plus: { width: 16, height: 16 },
  text: { marginLeft: 3, fontSize: 12, lineHeight: 15, color: '#fff' },
});
