/*
 * Draws a row of round badges that works as a radio group for choosing a messenger. It keeps no
 * choice of its own: the parent passes the chosen name in and gets the pressed one back through
 * onChoose. A single list of names yields both the type and the badges.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';

/** The messengers in which the support answers. The feedback service expects these names. */
const contactApps = ['WeChat', 'Telegram', 'Line', 'FaceBook', 'Talk'] as const;
/**
 * The union of the listed names. It depends on "as const" above, without which it would widen to
 * string.
 */
export type ContactApp = (typeof contactApps)[number];

interface ContactAppsProps {
  chosen: ContactApp;
  onChoose: (app: ContactApp) => void;
}

export const ContactApps = ({ chosen, onChoose }: ContactAppsProps) => {
  const { brand, onBrand, field, textSoft } = useColours();
  return (
    <View role="radiogroup" style={styles.row}>
      {contactApps.map((app) => {
        const isChosen = app === chosen;
        // The badge has room for two letters, so "Telegram" shows as "Te" and the label gives
        // screen readers the whole name.
        return (
          <Pressable
            key={app}
            role="radio"
            aria-checked={isChosen}
            aria-label={app}
            onPress={() => onChoose(app)}
            style={[styles.badge, { backgroundColor: isChosen ? brand : field }]}
          >
            <PText style={[styles.letter, { color: isChosen ? onBrand : textSoft }]}>
              {app.slice(0, 2)}
            </PText>
          </Pressable>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 20, marginTop: 15 },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
  },
  letter: { fontSize: 15, fontWeight: Constants.bold },
});
