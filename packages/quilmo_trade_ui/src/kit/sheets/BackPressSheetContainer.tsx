import { type PropsWithChildren, useEffect } from 'react';
import { BackHandler, StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { useCloseSheets } from './closeSheets';

interface BackPressSheetContainerProps extends PropsWithChildren {
  /**
   * Handles the back key, and returns true if it has done so. By default the key closes the sheets
   * of the host.
   */
  onBack?: () => boolean;
}

/** Lets the back key close a sheet rather than leave the screen behind it. */
export const BackPressSheetContainer = ({ onBack, children }: BackPressSheetContainerProps) => {
  const closeSheets = useCloseSheets();

  // Registers again after each render: the handler that registered last runs first, and this one
  // has to run before those of the content.
  useEffect(() => {
    if (!Constants.isAndroid) {
      return;
    }
    const backPress = BackHandler.addEventListener('hardwareBackPress', () => {
      if (onBack) {
        return onBack();
      }
      closeSheets();
      return true;
    });
    return () => backPress.remove();
  });

  return <View style={styles.fill}>{children}</View>;
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
