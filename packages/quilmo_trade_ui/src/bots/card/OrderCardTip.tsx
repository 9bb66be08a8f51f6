/*
 * Draws a tinted row with an optional icon, a text and optional content at the right. It also
 * reports how much height it takes up. The text column takes the width that the other two leave.
 */
import { useTheme } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import {
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';

export interface OrderCardTipProps {
  tipContent: string;
  tipIcon?: ImageSourcePropType;
  /**
   * Hides the icon when false. Without `tipIcon` it has no effect.
   */
  imageShow?: boolean;
  style?: StyleProp<ViewStyle>;
  rightContent?: ReactNode;
  /**
   * Called with the height of the tip and its margin, for overlays that must start below the tip.
   */
  setExtraTipHeight?: (height: number) => void;
}

export const TIP_COLOUR = '#EFA867';

/**
 * The margin above the tip. `onLayout` measures without margins, so the handler adds it: one line
 * of text without an icon is 17 + 2 * 8 = 33 high and is reported as 45.
 */
const GAP = 12;

export const OrderCardTip = ({
  tipContent,
  tipIcon,
  imageShow = true,
  style,
  rightContent,
  setExtraTipHeight,
}: OrderCardTipProps) => {
  const theme = useTheme();
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setExtraTipHeight?.(layout.height + GAP)}
      style={[styles.box, { backgroundColor: theme.c_FFF4DF_26282C }, style]}
    >
      {imageShow && tipIcon && <Image source={tipIcon} style={styles.icon} />}
      <View style={styles.column}>
        <OrderCardText fontSize={12} lineHeight={17} color={TIP_COLOUR}>
          {tipContent}
        </OrderCardText>
      </View>
      {rightContent}
    </View>
  );
};

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: GAP,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
  },
  icon: { width: 20, height: 20, marginRight: 8 },
  column: { flex: 1 },
});
