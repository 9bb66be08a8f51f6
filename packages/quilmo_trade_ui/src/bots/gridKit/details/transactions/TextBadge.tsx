/*
 * Renders a short text as a small rounded label in the caller's two colours; `overflow` is hidden
 * so that the background follows the rounded corners on iOS, too.
 */
import { StyleSheet } from 'react-native';
import { PText } from '../../../../kit/text/PText';

interface TextBadgeProps {
  background: string;
  colour: string;
  children: string;
}

export const TextBadge = ({ background, colour, children }: TextBadgeProps) => (
  <PText style={[styles.badge, { backgroundColor: background, color: colour }]}>{children}</PText>
);

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: 6,
    borderRadius: 3,
    fontSize: 11,
    lineHeight: 17,
    overflow: 'hidden',
  },
});
