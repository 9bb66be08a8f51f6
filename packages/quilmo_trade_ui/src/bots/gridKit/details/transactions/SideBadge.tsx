import { StyleSheet } from 'react-native';
import { PText } from '../../../../kit/text/PText';

interface SideBadgeProps {
  background: string;
  colour: string;
  children: string;
}

/** A coloured badge that says whether an order buys or sells. */
export const SideBadge = ({ background, colour, children }: SideBadgeProps) => (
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
