/*
 * Lays out one row of a numbered guide: a badge with the number, a title with an optional
 * subtitle, and an optional button. The row has no state and doesn't know the other steps, so the
 * caller supplies the number and the reaction to a press.
 */
import { coloursOf, Text, type ThemeData } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

interface StepAreaProps {
  theme: ThemeData;
  /**
   * Shown as it is; the caller keeps the numbers of its steps in order.
   */
  indexNum: number;
  stepTitle: string;
  stepSubTitle?: string;
  /**
   * Drawn inside the help button and tinted in the brand colour, so without `buttonText` it isn't
   * shown, even if it is set.
   */
  icon?: ImageSourcePropType;
  /** Text of the help button. Without it, the step has no button. */
  buttonText?: string;
  /**
   * Runs on a press of the help button only; the rest of the row doesn't react.
   */
  onClick?: () => void;
}

/** One numbered step of a key's import, with a help button such as "Scan QR code". */
export const StepArea = ({
  theme,
  indexNum,
  stepTitle,
  stepSubTitle,
  icon,
  buttonText,
  onClick,
}: StepAreaProps) => {
  const colours = coloursOf(theme);
  return (
    <View style={styles.row}>
      <View style={[styles.badge, { backgroundColor: colours.brandTint }]}>
        <Text style={[styles.number, { color: colours.brand }]}>{indexNum}</Text>
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: colours.text }]} numberOfLines={2}>
          {stepTitle}
        </Text>
        {stepSubTitle ? (
          <Text style={[styles.subtitle, { color: colours.textSoft }]} numberOfLines={2}>
            {stepSubTitle}
          </Text>
        ) : null}
      </View>
      {buttonText ? (
        <Pressable
          style={[styles.button, { borderColor: colours.brand }]}
          role="button"
          hitSlop={6}
          onPress={onClick}
        >
          {icon && <Image source={icon} style={styles.icon} tintColor={colours.brand} />}
          <Text style={[styles.buttonText, { color: colours.brand }]} numberOfLines={1}>
            {buttonText}
          </Text>
        </Pressable>
      ) : null}
    </View>
  );
};

/**
 * The texts take the width that badge and button leave. The button is limited to 45% of the row
 * and its text may shrink, so that a long translation is cut to one line instead of squeezing out
 * the title.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  badge: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  number: { fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
  texts: { flex: 1, marginHorizontal: 10 },
  title: { fontSize: 15, lineHeight: 20, fontWeight: Constants.bold },
  subtitle: { marginTop: 2, fontSize: 12, lineHeight: 16 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 32,
    maxWidth: '45%',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
  },
  icon: { width: 16, height: 16, marginRight: 4 },
  buttonText: { flexShrink: 1, fontSize: 13, lineHeight: 18 },
});
