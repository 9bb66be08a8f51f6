/*
 * Shows what stands above the rows of one section: an optional heading and, while there are no
 * rows, either a spinner or a note that there is no data. The state of `alerts` alone decides
 * between these two.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { PriceAlert } from '../alertService';

interface AlertListHeaderProps {
  title?: string;
  /** The alerts in the list below; undefined until the service has answered. */
  alerts: readonly PriceAlert[] | undefined;
}

/**
 * Undefined and an empty list must be kept apart by the caller. `!alerts` is false for `[]`, so an
 * empty list shows the note and not an endless spinner; a list with entries shows neither.
 */
export const AlertListHeader = ({ title, alerts }: AlertListHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  return (
    <View>
      {title && (
        <Text style={styles.title} role="heading">
          {title}
        </Text>
      )}
      {!alerts && <LoadingView style={styles.space} />}
      {alerts?.length === 0 && (
        <View style={styles.space}>
          <Text style={styles.empty}>{str('no_data')}</Text>
        </View>
      )}
    </View>
  );
};

/**
 * The spinner and the note share `space`, so whatever follows doesn't jump when loading ends with
 * an empty list.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    title: {
      paddingTop: 20,
      paddingBottom: 8,
      paddingHorizontal: 16,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    space: { height: 100, alignItems: 'center', justifyContent: 'center' },
    empty: { fontSize: 13, color: colours.textSoft },
  });
};
